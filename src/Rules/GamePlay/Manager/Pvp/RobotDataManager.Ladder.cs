using ConfigData;

namespace GamePlay.Manager;

// The ranking: who is on it, how they play while the player is away, and where he stands among them.
public sealed partial class RobotDataManager
{
    const int MostBattles = 5;

    public int GetSelfRank() => Ranking().FindIndex(static robot => robot.id == 0) + 1;

    /// <summary>All players, the best first. Of equal ones the player comes last.</summary>
    public List<RobotData> Ranking() => [.. Robots.Values.Append(Self()).OrderByDescending(static robot => robot.score)];

    /// <summary>The player's own line. It has the id 0 and is never saved.</summary>
    public static RobotData Self()
    {
        AccountManager account = AccountManager.Instance;
        return new() { frameId = account.UserFrameId, headId = account.UserHeadId, name = account.UserName, score = account.Score };
    }

    /// <summary>Draws some of those who stand near the player.</summary>
    /// <param name="count">How many, if there are so many.</param>
    /// <param name="range">How many places above and below him.</param>
    public List<RobotData> GetNearbyRobot(int count, int range)
    {
        int selfRank = GetSelfRank(), start = Math.Max(selfRank - range - 1, 0), end = Math.Min(Robots.Count - 1, selfRank + range - 2);
        List<RobotData> nearby = [.. Robots.Values.OrderByDescending(static robot => robot.score).Skip(start).Take(end - start + 1)];
        DLog.LogFormat("selfRank:{0},range:{1},start:{2},end:{3},nearbyCount:{4}", selfRank, range, start, end, nearby.Count);
        RandomUtils.FisherYatesShuffle(nearby);
        return nearby[..Math.Min(count, nearby.Count)];
    }

    /// <summary>Makes a new set of players.</summary>
    void FirstCalc()
    {
        Dictionary<int, RobotData> robots = [];
        foreach (int type in RankRobot.Keys)
        {
            RankRobot.Data row = RankRobot.Get(type)!;
            for (int i = 0; i < row.Num; i++)
            {
                RobotData robot = new()
                {
                    id = robots.Count + 1, type = row.Id, score = CalcFirstScore(row), name = RandomNameUtils.RandomName(LocalizationManager.CurrentLanguageType),
                };
                robot.RandomHead();
                robot.RandomFrame();
                robots[robot.id] = robot;
                DLog.Log(robot.ToString());
            }
        }
        Robots = robots;
    }

    /// <summary>The score of an opponent as if he had played since the season's first week began.</summary>
    static int CalcFirstScore(RankRobot.Data row)
    {
        DateTime now = TimeUtils.GetNowDateTime();
        int days = (now - Utils.GetMonday(now)).Days;
        DLog.LogFormat("days = {0}, hours = {1}", days, now.Hour);
        return (int)MathF.Round(row.EveryDayUp * days + Dice.Play.Int(row.BaseScore.x, row.BaseScore.y + 1) + now.Hour * row.HourUp);
    }

    /// <summary>Lets everybody play the hours up to a time; whole ones only.</summary>
    void OffsetCalc(long until)
    {
        int hours = (int)((until - LastCalcTime) / TimeUtils.HOUR_SECOND), startTime = ToLocal(LastCalcTime).Hour;
        if (hours < 1) return;
        foreach (RobotData robot in Robots.Values) CalcTimeOffset(robot, startTime, hours);
        DateTime now = ToLocal(Now);
        LastCalcTime = ToStamp(now.Date.AddHours(now.Hour));
    }

    static void CalcTimeOffset(RobotData robot, int startTime, int hours)
    {
        for (int hour = startTime; hour < startTime + hours; hour++)
        {
            if (hour % 24 == 0) robot.DayEnd();
            Float2 mood = Constants.PVP_RANK_ACTIVITY_DELTA;
            if (CommonUtils.CheckRatio(robot.Config!.BaseActivity * ActivityTimeDelta.Get(hour % 24)!.Delta * Dice.Play.Float(mood.x, mood.y)))
                CalcHourBattle(robot);
        }
    }

    static void CalcHourBattle(RobotData robot)
    {
        int[] more = Constants.PVP_RANK_BATTLE_COUNT_RANGE;
        int battles = Math.Clamp(robot.Config!.BaseBattleCount + more[Dice.Play.Int(0, more.Length)], 1, MostBattles);
        for (int i = 0; i < battles; i++) robot.Battle();
        robot.HourEnd();
    }
}
