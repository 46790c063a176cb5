namespace ConfigData;

/// <summary>What a summoner does at its limit.</summary>
public enum ESummonType
{
    None = 0,
    KeepSummon = 1,
    ReleaseAll = 2,
    MaxLimit = 3,
}
