namespace ConfigData;

/// <summary>What a skill waits for.</summary>
public enum ECheckTrigger
{
    Idle = 0, // the owner stands still
    HasTarget = 1,
    Prohibit = 2, // never by itself
    IgnoreDoor = 3, // never aims at a door
}
