using ConfigData;
using GamePlay.Guide.Base;

namespace GamePlay.Manager;

/// <summary>Says what the conditions behind features mean in this game.</summary>
public static class FunctionUnlockWrapper
{
    /// <summary>The level that stands in the row of a feature that is closed for everybody.</summary>
    const int Never = 99999;

    /// <summary>Features that the lobby has yet to announce, one by one.</summary>
    public static readonly List<EFunction> waitShowUnlockList = [];

    /// <summary>To be called before the first look at the features. The publisher decides when pets open, and changes their rows.</summary>
    public static void Init()
    {
        LogPetLevels();
        if (ABConfig.petABConfig.Open)
        {
            int pets = ABConfig.petABConfig.UnlockLv, lottery = pets + ABConfig.petLotteryABConfig.PetLotteryPassOpenOffset;
            FunctionUnlock.Get(ABConfig.petABConfig.petFunc)!.ParamArgs1 = [pets];
            FunctionUnlock.Get(ABConfig.petABConfig.passFunc)!.ParamArgs1 = [pets];
            FunctionUnlock.Get(ABConfig.petLotteryABConfig.petLotteryFunc)!.ParamArgs1 = [lottery];
            FunctionUnlock.Get(ABConfig.petLotteryABConfig.lotteryPassFunc)!.ParamArgs1 = [lottery];
            LogPetLevels();
        }
        FunctionUnlockMgr.Instance.SetCheckFunc(Check);
        FunctionUnlockMgr.Instance.SetCheck2Func(Check2);
        FunctionUnlockMgr.Instance.SetTipFunc(Tips);
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
    }

    public static bool Check(EParamType type, int[]? args) => type switch
    {
        EParamType.None => true,
        EParamType.GuideFinish => GuideMgr.Instance.IsFinish((GuideConst.GuideId)args![0]),
        EParamType.Chapter => args![0] < ChapterManager.Instance.ChapterId,
        EParamType.PlayerLv => AccountManager.Instance.PlayerLv >= args![0],
        _ => false,
    };

    /// <summary>The publisher keeps some features closed for some players.</summary>
    public static bool Check2(EFunction funcType) => funcType switch
    {
        EFunction.Pet or EFunction.LevelPassPower => ABConfig.petABConfig.Open,
        EFunction.PetLottery or EFunction.PetLotteryPass => ABConfig.petLotteryABConfig.Open,
        EFunction.FestivalActivity => ABConfig.festivalActivityABConfig.Open,
        _ => true,
    };

    public static void Tips(EParamType type, int[]? args)
    {
        if (type == EParamType.PlayerLv) Notice.Say(Utils.FormatLanguage("skinUi5", args![0]));
        else if (type == EParamType.Chapter) Notice.Say(Utils.FormatLanguage("UITipScript11", Utils.FormatLanguage("mapName", args![0])));
    }

    /// <summary>The level at which a feature opens; empty when it doesn't open by level.</summary>
    public static string GetUnlockDesc(EFunction funcType)
    {
        if (!FunctionUnlock.Exist(funcType) || FunctionUnlock.Get(funcType) is not { Param1: EParamType.PlayerLv, ParamArgs1: [int level, ..] } row) return "";
        bool isClosed = level == Never || row.ParamArgs2 is [Never, ..];
        return isClosed ? "" : Utils.FormatLanguage("Z_Unlocks", level);
    }

    /// <summary>Some features show only while there is something in them. What is locked stands there as a promise.</summary>
    public static bool CheckOtherCondition(EFunction funcType)
    {
        bool isLocked = !FunctionUnlockMgr.Instance.IsUnlock(funcType);
        ChapterManager chapters = ChapterManager.Instance;
        ActivityManager activities = ActivityManager.Instance;
        return funcType switch
        {
            EFunction.Skin => chapters.ChapterId >= chapters.ViewChapter,
            // The first battle has neither.
            EFunction.ChapterChest or EFunction.Survivor => chapters.ChapterId >= chapters.ViewChapter && chapters.ViewChapter > 0,
            EFunction.Gift3D => PurchaseManager.Instance.GetUnlockGift3Ds().Count > 0,
            EFunction.WeaponSupply => isLocked || activities.IsOpen,
            EFunction.PVP => ABConfig.pvpOpen.Open,
            EFunction.DavuvazuriGift => activities.IsDavuvazuriGiftOpen,
            EFunction.CombatSupplyBoxA or EFunction.CombatSupplyBoxB => activities.IsCombatSupplyBoxOpen(funcType),
            EFunction.FestivalActivity => FestivalActivityManager.Instance.Current != null,
            _ => Check2(funcType) && (isLocked || !LimitedTimeActivityManager.Instance.IsAway(funcType)),
        };
    }

    /// <summary>Whether the way into a feature is shown.</summary>
    public static bool IsFuncShow(EFunction funcType) =>
        funcType == EFunction.None || !FunctionUnlock.Exist(funcType) || FunctionUnlockMgr.Instance.IsShow(funcType) && CheckOtherCondition(funcType);

    public static void OnNewFunctionUnlock(object[] args)
    {
        foreach (EFunction func in (List<EFunction>)args[0])
            if (FunctionUnlock.Get(func) is { HasUnlock: true }) waitShowUnlockList.Add(func);
    }

    static void LogPetLevels()
    {
        LogLevel("Pet", ABConfig.petABConfig.petFunc);
        LogLevel("Pass", ABConfig.petABConfig.passFunc);
        LogLevel("LotteryPass", ABConfig.petLotteryABConfig.petLotteryFunc);
        LogLevel("LotteryPass", ABConfig.petLotteryABConfig.lotteryPassFunc);
    }

    static void LogLevel(string name, EFunction func) => DLog.Log($"{name} Unlock Lv = {string.Join(",", FunctionUnlock.Get(func)?.ParamArgs1 ?? [])}");
}
