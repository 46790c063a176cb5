using ConfigData;

namespace GamePlay.Manager;

/// <summary>
/// The season of the matches with its ranking of simulated players. Times are those of the game's clock on the wall, without its zone:
/// days and weeks begin where the player lives.
/// </summary>
public sealed partial class RobotDataManager : SingletonMgr<RobotDataManager, SaveRobotData>, IBaseMgr
{
    const int SeasonDays = 14;

    /// <summary>The fund's passes. Their level is <see cref="Score"/>.</summary>
    public static readonly List<int> LEVEL_PASS_IDS = [12, 13];

    public int PvpCount { get => GetData().pvpCount; set => Store(ref GetData().pvpCount, value); }

    /// <summary>Up to here the others have played.</summary>
    public long LastCalcTime { get => GetData().lastCalcTime; set => Store(ref GetData().lastCalcTime, value); }

    public long SeasonStartTime { get => GetData().seasonStartTime; set => Store(ref GetData().seasonStartTime, value); }

    public Dictionary<int, RobotData> Robots { get => GetData().robots; set => Store(ref GetData().robots, value); }

    /// <summary>What the player has won for the fund.</summary>
    public int Score { get => GetData().score; set => Store(ref GetData().score, value); }

    static long Now => TimeUtils.GetUNIXTimeStamp();

    public void Init() { }

    /// <summary>The season: it needs the unlocked features, which are known later than the rest.</summary>
    public void LaterInit()
    {
        if (!ABConfig.pvpOpen.Open || !FunctionUnlockMgr.Instance.IsUnlock(EFunction.PVP))
        {
            DLog.Log("pvp未开启,清理数据");
            Clear();
            return;
        }
        // The tables may no longer have their kind.
        foreach (RobotData robot in Robots.Values.Where(static robot => !RankRobot.Exist(robot.type)).ToArray()) Robots.Remove(robot.id);
        DateTime monday = MondayOf(Now);
        // After the clock was set back the start may lie anywhere in a week, but seasons begin on Mondays.
        SeasonStartTime = ToStamp(MondayOf(SeasonStartTime));
        if (CheckEnd2()) ResetSeason(monday);
        else if (CheckEnd()) InheritanceSeason(monday);
        else if (Robots.Count == 0) ResetSeason(monday);
        else OffsetCalc(Now);
        RedDotMgr.Instance.SetCheckFunc(EFunction.PVPFund, () => LevelPassManager.Instance.HasReward(LEVEL_PASS_IDS, Score));
        RedDotMgr.Instance.SetMessage(EFunction.PVPFund, MessageConst.MoneyChanged);
        RedDotMgr.Instance.SetMessage(EFunction.PVPFund, MessageConst.LevelPassChanged);
    }

    public void OnPassDays() => PvpCount = 0;
    public void AddPvpCount() => PvpCount++;

    /// <summary>A match couldn't begin. Midnight may have passed meanwhile.</summary>
    public void TakeBackPvpCount() => PvpCount = Math.Max(PvpCount - 1, 0);

    public bool CheckEnd() => Now >= SeasonStartTime + SeasonDays * TimeUtils.DAY_SECOND;
    /// <summary>The season after this one is over, too: the player has missed it.</summary>
    public bool CheckEnd2() => Now >= SeasonStartTime + 2 * SeasonDays * TimeUtils.DAY_SECOND;

    /// <summary>How long the season still lasts.</summary>
    public string RemainTime()
    {
        TimeSpan left = MondayOf(SeasonStartTime).AddDays(SeasonDays) - TimeUtils.GetNowDateTime();
        return left <= TimeSpan.Zero ? "00:00:00" : Utils.GetLanguage("Endsin") + Utils.FormatTime(left);
    }

    /// <summary>What becomes of the trophies when a season ends: told before, and after it to whoever misses some.</summary>
    public static string KeptTrophies() => Utils.FormatLanguage("PvpSeasonStart", MathF.Round(Constants.INHERITANCE_SEASON_PLAYER_SCORE_DELTA * 100));

    public void Destroy() { }

    /// <summary>Everybody begins anew.</summary>
    void ResetSeason(DateTime monday)
    {
        AccountManager.Instance.ResetSeason();
        FirstCalc();
        StartSeason(monday);
    }

    /// <summary>All keep a part of what they have won.</summary>
    void InheritanceSeason(DateTime monday)
    {
        AccountManager.Instance.InheritanceSeason();
        OffsetCalc(SeasonStartTime + SeasonDays * TimeUtils.DAY_SECOND);
        foreach (RobotData robot in Robots.Values) robot.InheritanceSeason();
        StartSeason(monday);
    }

    void StartSeason(DateTime monday)
    {
        SeasonStartTime = LastCalcTime = ToStamp(monday);
        OffsetCalc(Now);
    }

    void Clear()
    {
        PvpCount = Score = 0;
        Robots = [];
        SeasonStartTime = LastCalcTime = 0;
        (NextId, PvpVirtual, PvpDayCount, RepeatCount, RepeateState) = (None, 1, 1, 0, false);
    }

    static DateTime ToLocal(long stamp) => TimeUtils.TimeStampToDateTime(TimeUtils.StampTimeUnixToUTC(stamp));
    static long ToStamp(DateTime local) => TimeUtils.DateTimeToTimeStamp(local) - TimeUtils.NetTimeZone * TimeUtils.HOUR_SECOND;
    static DateTime MondayOf(long stamp) => Utils.GetMonday(ToLocal(stamp));
}
