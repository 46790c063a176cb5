namespace GamePlay;

public sealed class AvoidAdMonthABConfig
{
    public bool Open;
}

/// <summary>The offer against adverts comes as a group of cards.</summary>
public sealed class AvoidAd3DABConfig
{
    public bool Open;
}

/// <summary>From when on adverts break in at all, and at which moments between battles.</summary>
public sealed class InterstitialABConfig
{
    public int Chapter = 1;
    public int DaySinceInstall = 1;
    public bool GameFinish;
    public bool CardSelect;
    public bool AdRoom;

    public bool CheckOpen(InterstitialType type) => type switch
    {
        InterstitialType.GameFinish => GameFinish,
        InterstitialType.CardSelect => CardSelect,
        InterstitialType.AdRoom => AdRoom,
        _ => false,
    };
}

/// <summary>At which moments within a battle adverts break in.</summary>
public sealed class BattleInterstitialABConfig
{
    public int InBattleCooldown = 99999; // seconds of battle
    public bool FirstSearchAllFinish;
    public bool FirstPickUpToBag;
    public bool FirstPickUpLearn;
    public bool FirstBattleLearn;
    public bool FirstSurvivor;
    public bool FirstOpenCoinDoor;

    public static bool IsBattleType(InterstitialType type) => type is >= InterstitialType.FirstSearchAllFinish and <= InterstitialType.FirstOpenCoinDoor;

    public bool CheckOpen(InterstitialType type) => type switch
    {
        InterstitialType.FirstSearchAllFinish => FirstSearchAllFinish,
        InterstitialType.FirstPickUpToBag => FirstPickUpToBag,
        InterstitialType.FirstPickUpLearn => FirstPickUpLearn,
        InterstitialType.FirstBattleLearn => FirstBattleLearn,
        InterstitialType.FirstSurvivor => FirstSurvivor,
        InterstitialType.FirstOpenCoinDoor => FirstOpenCoinDoor,
        _ => false,
    };
}

/// <summary>Revives by video in one battle.</summary>
public sealed class BattleVideoReviveCountABConfig
{
    public int Count = 3;
}

/// <summary>A daily limit for all rewarded videos.</summary>
public sealed class RvLimitABConfig
{
    public bool Open;
    public int DailyIncentiveBaseViewNum = 15;
}

/// <summary>A daily limit for the videos that open doors.</summary>
public sealed class RvDoorLimitABConfig
{
    public bool Open;
    public int DailyIncentiveBaseViewNum = 15;
}

/// <summary>Locked doors also open for gems.</summary>
public sealed class GemUnlockDoorABConfig
{
    public bool Open;
    public int GemCount = 50;
}
