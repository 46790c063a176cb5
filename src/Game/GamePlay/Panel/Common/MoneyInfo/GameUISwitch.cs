using ConfigData;

namespace GamePlay.Panel;

/// <summary>Knows the way to every screen. Each way answers whether the player got there; if not, he has been told why.</summary>
public static class GameUISwitch
{
    static readonly Dictionary<EUIJumpType, Func<bool>> jumpDic = new()
    {
        [EUIJumpType.Main] = static () => JumpToMain(EFunction.Main),
        [EUIJumpType.ChapterChest] = static () => HasChests() && JumpOverMain<UIChapterChest>(EFunction.ChapterChest),
        [EUIJumpType.Patrol] = static () => JumpOverMain<UIPatrolPanel>(EFunction.Patrol),
        [EUIJumpType.DailyTask] = static () => JumpOverMain<UIDailyTask>(EFunction.DailyTask),
        [EUIJumpType.PowerExchange] = static () => JumpOverMain<UIPowerExchange>(EFunction.Power),
        [EUIJumpType.Pvp] = static () => (FunctionUnlockMgr.Instance.IsUnlock(EFunction.PVP) || IsOffered(ABConfig.pvpOpen.Open))
            && JumpOverMain<UIPvp>(EFunction.PVP),
        [EUIJumpType.Store] = static () => JumpToStore(),
        [EUIJumpType.StoreGem] = static () => JumpToStore(OpenStoreJumpType.Gem),
        [EUIJumpType.StoreGold] = static () => JumpToStore(OpenStoreJumpType.Gold),
        [EUIJumpType.DiceGame] = static () => IsRunning(EFunction.DiceGame, DiceGameManager.Instance.IsOpen) && JumpOverMain<UIDiceGame>(EFunction.DiceGame),
        [EUIJumpType.DiceExchangeStore] = static () => JumpToDiceShop(),
        [EUIJumpType.CustomActivity] = static () => IsRunning(EFunction.CustomFund, ActivityManager.IsCustomOpen)
            && JumpOverMain<UIActivityGiftDiy>(EFunction.CustomFund, EFunction.CustomFund),
        [EUIJumpType.UIPetLottery] = static () => IsRunning(EFunction.PetLottery, PetManager.IsPetLotteryOpen)
            && JumpOverMain<UIPetLottery>(EFunction.PetLottery),
        [EUIJumpType.LevelPassChapter] = static () => JumpOverMain<UILevelPass>(EFunction.LevelPassChapter, 0),
        [EUIJumpType.LevelPassPlayerLv] = static () => JumpOverMain<UILevelPass>(EFunction.LevelPassPlayerLv, 1),
        // This pass begins with the first pet, when the screen of all passes may still be locked.
        [EUIJumpType.LevelPassPower] = static () => IsOffered(ABConfig.petABConfig.Open)
            && IsUnlock(EFunction.LevelPass) && JumpOverMain<UILevelPass>(EFunction.LevelPassPower, 2),
        [EUIJumpType.FestivalActivity] = static () => IsOffered(ABConfig.festivalActivityABConfig.Open && FestivalActivityManager.Instance.Current != null)
            && IsFestivalUnlock() && JumpOverMain<UIFestivalActivityPanel>(EFunction.FestivalActivity),
        [EUIJumpType.Gift3D1] = static () => JumpOverMain<UIGift3D>(EFunction.Gift3D, 1),
        [EUIJumpType.Gift3D2] = static () => JumpOverMain<UIGift3D>(EFunction.Gift3D, 2),
        [EUIJumpType.Gift3D3] = static () => JumpOverMain<UIGift3D>(EFunction.Gift3D, 3),
        [EUIJumpType.UIPetSummon] = static () => IsOffered(ABConfig.petABConfig.Open) && JumpOverMain<UIPet>(EFunction.Pet, UIPet.SwitchType.Summon),
    };

    static UIManager uiMgr = null!;
    static FunctionUnlockMgr unlockMgr = null!;

    public static void Init() => (uiMgr, unlockMgr) = (UIManager.Instance, FunctionUnlockMgr.Instance);

    /// <summary>Tells the player when a locked feature opens.</summary>
    public static bool IsUnlock(EFunction func)
    {
        if (unlockMgr.IsUnlock(func)) return true;
        if (FunctionUnlockWrapper.GetUnlockDesc(func) is { Length: > 0 } condition) UITip.Show(condition);
        return false;
    }

    /// <summary>Tells the player from which level on he may take part in the running festival.</summary>
    public static bool IsFestivalUnlock()
    {
        if (unlockMgr.IsUnlock(EFunction.FestivalActivity)) return true;
        if (FestivalActivityManager.Instance.Current is { } festival && FunctionUnlock.Get(EFunction.FestivalActivity) is { ParamArgs1: [var level, ..] })
            UITip.Show(Utils.FormatLanguage("HalloweenEvent12", level, ExcelUtils.GetLang(festival.Name!)));
        return false;
    }

    /// <summary>Closes everything but the tabs, with this one as the current; the lobby opens with its own.</summary>
    /// <param name="selectFunc">The tab.</param>
    /// <param name="isCovered">Another screen opens right above the lobby.</param>
    public static bool JumpToMain(EFunction selectFunc, bool isCovered = false)
    {
        uiMgr.CloseAllPanel();
        if (selectFunc == EFunction.Main) uiMgr.OpenPanel<UIMain>(isCovered);
        uiMgr.OpenPanel<UIBottom>(selectFunc);
        return true;
    }

    /// <summary>Opens the screen of a feature above the lobby.</summary>
    static bool JumpOverMain<T>(EFunction func, params object[] args) where T : UIPanelBase, new()
    {
        if (!IsUnlock(func) || !JumpToMain(EFunction.Main, isCovered: true)) return false;
        uiMgr.OpenPanel<T>(args);
        return true;
    }

    /// <summary>Tells the player when a feature or an event is closed.</summary>
    public static bool IsOffered(bool isOpen)
    {
        if (!isOpen) UITip.Show(Utils.GetLanguage("EventNot"));
        return isOpen;
    }

    /// <summary>The first battle has no chests. Whoever left it before its end learns that they come after it.</summary>
    static bool HasChests()
    {
        if (ChapterManager.Instance.ChapterId > 0) return true;
        string first = MapConfig.Get(PowerManager.GetChapterProperty(0)!.MapConfigId)!.Name!;
        UITip.Show(Utils.FormatLanguage("UITipScript11", Utils.GetLanguage(first)));
        return false;
    }

    /// <summary>Whether an event is on for the player. If not, he is told why: what he lacks for it himself comes before its dates.</summary>
    static bool IsRunning(EFunction func, bool isOpen) => IsOffered(LimitedTimeActivityManager.CheckAllowOpen(func)) && IsUnlock(func) && IsOffered(isOpen);

    /// <summary>The shop on the pier opens above the dice board.</summary>
    static bool JumpToDiceShop()
    {
        if (!Jump(EUIJumpType.DiceGame)) return false;
        uiMgr.OpenPanel<UIExchangeStore>(EFunction.DiceShop);
        return true;
    }

    /// <summary>Opens the store, at a shelf perhaps.</summary>
    static bool JumpToStore(params object[] shelf)
    {
        if (!IsUnlock(EFunction.Store) || !JumpToMain(EFunction.Store)) return false;
        uiMgr.OpenPanel<UIStore>(shelf);
        return true;
    }

    public static bool Jump(int type) => Jump((EUIJumpType)type);

    public static bool Jump(EUIJumpType type)
    {
        if (jumpDic.TryGetValue(type, out Func<bool>? jump)) return jump();
        DLog.Log($"要跳转的目标配置不存在{type}");
        return false;
    }
}
