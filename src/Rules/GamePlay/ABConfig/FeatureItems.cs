using ConfigData;

namespace GamePlay;

/// <summary>Upgrades of the shelter take their time.</summary>
public sealed class ShelterUpTimeABConfig
{
    public bool Open;
}

public sealed class DiceGameOpenABConfig
{
    public bool Open = true;
}

/// <summary>An activity with a fund of its own, from a certain day after the installation on.</summary>
public sealed class CustomActivityABConfig
{
    public bool Open = true;
    public int DaySinceInstall = 3; // the first day is 1

    public bool IsOpen()
    {
        int days = SDKManager.DaySinceInstall;
        Log.Info($"CustomActivityABConfig DaySinceInstall = {days}");
        return Open && days + 1 >= DaySinceInstall;
    }
}

public sealed class PvpOpenABConfig
{
    public bool Open;
}

/// <summary>A skin that is offered for some hours, once the player has reached a level.</summary>
public sealed class DavuvazuriGiftABConfig
{
    public bool Open = true;
    public int PlayerLv = 6;
    public int Hours = 24;
    [Key<SkinSuit>] public int DavuvazuriSkinId = 4;

    public int GetSeconds() => Hours * TimeUtils.HOUR_SECOND;
}

public sealed class CombatSupplyBoxABConfig
{
    public bool Open = true;
}

/// <summary>Pets and the power fund, and the level that unlocks them.</summary>
public sealed class PetABConfig
{
    public bool Open;
    [Key<FunctionUnlock>] public EFunction petFunc = EFunction.Pet;
    [Key<FunctionUnlock>] public EFunction passFunc = EFunction.LevelPassPower;
    public int UnlockLv = 20;
}

/// <summary>The pet lottery and its pass, which open some levels after the pets.</summary>
public sealed class PetLotteryABConfig
{
    public bool Open;
    [Key<FunctionUnlock>] public EFunction petLotteryFunc = EFunction.PetLottery;
    [Key<FunctionUnlock>] public EFunction lotteryPassFunc = EFunction.PetLotteryPass;
    public int PetLotteryPassOpenOffset = 2;
}

public sealed class FestivalActivityABConfig
{
    public bool Open;
}

public sealed class ChapterPackABConfig
{
    public bool Open;
}
