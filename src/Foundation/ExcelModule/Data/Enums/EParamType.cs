namespace ConfigData;

/// <summary>Conditions: for a feature to open, a door to unlock or a boss to come.</summary>
public enum EParamType
{
    None = 0,
    GuideFinish = 1,
    CostMoney = 2,
    Video = 3,
    Chapter = 4,
    PlayerLv = 5,
    UnlockRoomCount = 6,
    HandInMoney = 7,
    UnlockRoomId = 8,
    UnlockBlock = 9,
}
