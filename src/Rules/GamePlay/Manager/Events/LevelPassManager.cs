using ConfigData;

namespace GamePlay.Manager;

/// <summary>Tracks of rewards. The passes of a group share one: the first is free, the others are bought.</summary>
public sealed partial class LevelPassManager : SingletonMgr<LevelPassManager, ServerPassData>, IBaseMgr
{
    public static readonly List<int> ChapterPasses = [1, 2, 3], PlayerPasses = [4, 5, 6], PowerPasses = [7, 8, 9], MatchPasses = [12, 13, 14];

    static readonly OrderedDictionary<int, PassPoint.Data> NoSteps = [];

    /// <summary>The steps of each pass, in the order of the table.</summary>
    readonly Dictionary<int, OrderedDictionary<int, PassPoint.Data>> passData = [];

    /// <summary>The claimed steps of each pass.</summary>
    public Dictionary<int, List<int>> PassStatus => GetData().passStatus;

    /// <summary>The end of the festival whose passes the player has, in Unix seconds.</summary>
    public long FestivalEnd { get => GetData().festivalEnd; set => Store(ref GetData().festivalEnd, value); }

    public void Init()
    {
        passData.Clear();
        foreach ((int pass, int point) in PassPoint.Keys)
        {
            if (!passData.TryGetValue(pass, out OrderedDictionary<int, PassPoint.Data>? points)) passData[pass] = points = [];
            points[point] = PassPoint.Get((pass, point))!;
        }
        SetDot(EFunction.LevelPassChapter, ChapterPasses);
        SetDot(EFunction.LevelPassPlayerLv, PlayerPasses);
        if (ABConfig.petABConfig.Open) SetDot(EFunction.LevelPassPower, PowerPasses);
        // The matches' fund has its own dot among the matches; here it waits beside the others.
        RedDotMgr.Instance.SetCheckFunc(EFunction.LevelPass, () => ABConfig.pvpOpen.Open && CheckLevelPassRedPoint(EFunction.PVPFund, MatchPasses));
        foreach (int message in (int[])[MessageConst.MoneyChanged, MessageConst.LevelPassChanged]) RedDotMgr.Instance.SetMessage(EFunction.LevelPass, message);
    }

    public void LaterInit() => CheckPowerFundReset();

    /// <summary>How far the player is on the track of a pass.</summary>
    public static int GetPassLevel(int passId) => passId switch
    {
        1 or 2 or 3 => ChapterManager.Instance.FinishedChapters,
        7 or 8 or 9 => ChapterManager.Instance.PowerLv,
        10 or 11 => MoneyManager.Instance.GetMoneyNum(MoneyType.Shell),
        // The screen of the matches has only two of these passes, the one for all passes has the third as well.
        12 or 13 or 14 => RobotDataManager.Instance.Score,
        15 or 16 => PetManager.Instance.LotteryPassPoint,
        _ => FestivalActivityManager.Instance.TryGetPassPoint(passId, out int point) ? point : AccountManager.Instance.PlayerLv,
    };

    /// <summary>The player is that far now: a screen may have been open since before the track began anew.</summary>
    public static bool IsReached(PassPoint.Data step) => step.Point <= GetPassLevel(step.Type);

    /// <summary>An event's pass is for sale while the event lasts: a screen may have been open when it ended.</summary>
    public static bool IsOnSale(int passId)
    {
        if (DiceGameManager.LEVEL_PASS_IDS.Contains(passId)) return DiceGameManager.Instance.IsOpen;
        if (PetManager.LEVEL_PASS_IDS.Contains(passId)) return PetManager.IsPetLotteryOpen;
        return !FestivalActivity.Keys.Any(id => FestivalActivity.Get(id)!.PassIds.Contains(passId))
            || FestivalActivityManager.Instance.CurrentPassIds.Contains(passId);
    }

    /// <summary>How long a pass still lasts; null for one that stays.</summary>
    public static TimeSpan? GetTimeLeft(int passId)
    {
        if (PowerPasses.Contains(passId)) return PowerFundEnd is { } end ? Utils.TimeUntil(end) : null;
        if (!IsOnSale(passId)) return TimeSpan.Zero;
        if (DiceGameManager.LEVEL_PASS_IDS.Contains(passId)) return TimeSpan.FromSeconds(DiceGameManager.Instance.FinishTime - Utils.GetTime());
        if (PetManager.LEVEL_PASS_IDS.Contains(passId)) return TimeSpan.FromSeconds(PetManager.PetLotteryFinishTime - Utils.GetTime());
        return FestivalActivityManager.Instance.CurrentPassIds.Contains(passId) ? TimeSpan.FromSeconds(FestivalActivityManager.Instance.RemainSeconds) : null;
    }

    /// <summary>The rows of a group's track. Its passes have the same steps.</summary>
    public List<LevelPass> GetLevelPass(List<int> passIds)
    {
        List<LevelPass> rows = [];
        foreach (int point in StepsOf(passIds[0]).Keys)
        {
            LevelPass row = new() { passPoints = [] };
            foreach (int passId in passIds)
            {
                if (!StepsOf(passId).TryGetValue(point, out PassPoint.Data? step)) continue;
                row.pass ??= Pass.Get(passId);
                row.passPoints[passId] = step;
            }
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>How many rows somebody at this level has reached.</summary>
    public static int GetTarget(List<LevelPass> rows, List<int> passIds, int level)
    {
        int reached = 0;
        foreach (LevelPass row in rows)
            if (row.passPoints![passIds[0]] is var step && step.Point <= level) reached = step.Sort;
        return reached;
    }

    public int GetTarget(List<int> passIds, int level) => GetTarget(GetLevelPass(passIds), passIds, level);

    /// <summary>The step was claimed.</summary>
    public bool CheckPassReward(int passId, int id) => PassStatus.TryGetValue(passId, out List<int>? claimed) && claimed.Contains(id);

    public bool CheckPassAllGot(List<int> passIds) => GetLevelPass(passIds).TrueForAll(row => row.passPoints!.Values.All(step => CheckPassReward(step.Type, step.Id)));

    /// <summary>Something waits on the track of a feature.</summary>
    public bool CheckLevelPassRedPoint(EFunction func, List<int> passIds) =>
        FunctionUnlockMgr.Instance.IsUnlock(func) && HasReward(passIds, GetPassLevel(passIds[0]));

    /// <summary>Asked with every change of money: it walks the steps as they are.</summary>
    public bool HasReward(List<int> passIds, int level)
    {
        foreach (int passId in passIds)
        {
            if (!PurchaseManager.Instance.CheckPassOpen(passId)) continue;
            foreach ((int id, PassPoint.Data step) in StepsOf(passId))
                if (step.Point <= level && !CheckPassReward(passId, id)) return true;
        }
        return false;
    }

    /// <summary>Everything that a pass can give.</summary>
    public List<MoneyData> GetPassRewards(int passId) => Sum(StepsOf(passId).Values);

    /// <summary>What of it the player has reached.</summary>
    public List<MoneyData> GetReachedRewards(int passId) => Sum(StepsOf(passId).Values.Where(IsReached));

    public void Destroy() { }

    void SetDot(EFunction func, List<int> passIds)
    {
        RedDotMgr.Instance.SetCheckFunc(func, () => CheckLevelPassRedPoint(func, passIds));
        RedDotMgr.Instance.SetMessage(func, MessageConst.LevelPassChanged);
    }

    /// <summary>None for a pass that the table doesn't know.</summary>
    OrderedDictionary<int, PassPoint.Data> StepsOf(int passId) => passData.GetValueOrDefault(passId, NoSteps);

    static List<MoneyData> Sum(IEnumerable<PassPoint.Data> steps)
    {
        List<MoneyData> sum = [];
        foreach (PassPoint.Data step in steps)
            foreach (Int2 reward in step.Rewards) Utils.AddRewardToRewards(sum, new(reward));
        return sum;
    }
}
