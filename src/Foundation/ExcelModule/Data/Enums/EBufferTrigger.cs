namespace ConfigData;

/// <summary>Moments at which buffs can act.</summary>
public enum EBufferTrigger
{
    None = 0,
    Kill = 1,
    Fire = 2,
    Hit = 3,
    HpLess = 4,
    Bomb = 5,
    InDelay = 6,
    FirstHit = 7,
    ExistBuff = 8,
}
