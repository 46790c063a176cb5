using ConfigData;
using Structure;

namespace Game.Tests.Managers;

/// <summary>The ranking over days and seasons.</summary>
public sealed class SeasonTests : IDisposable
{
    readonly Session session = new();

    public SeasonTests()
    {
        ABConfig.pvpOpen.Open = true;
        AccountManager.Instance.PlayerLv = 12;
        // A Monday at noon.
        DateTimeOffset now = session.Host.Now;
        session.Restart(now.Date.AddDays(((int)DayOfWeek.Monday - (int)now.DayOfWeek + 7) % 7).AddHours(12) - now.DateTime);
    }

    public void Dispose()
    {
        ABConfig.pvpOpen.Open = false;
        session.Dispose();
    }

    static RobotDataManager Season => RobotDataManager.Instance;
    static AccountManager Account => AccountManager.Instance;

    /// <param name="hours">Until the next start.</param>
    /// <param name="score">What is left of 100 trophies.</param>
    /// <param name="isSame">The same people are on the ranking.</param>
    /// <param name="weeks">How much later the running season has begun.</param>
    [Theory]
    [InlineData(0.9, 100, true, 0), InlineData(1.9, 100, true, 0), InlineData(30, 100, true, 0), InlineData(13 * 24, 100, true, 0)]
    [InlineData(15 * 24, 50, true, 2), InlineData(30 * 24, 0, false, 4), InlineData(-30, 100, true, -1)]
    public void A_season_lasts_a_fortnight_and_the_next_keeps_half_but_only_for_those_who_come_back_soon(double hours, int score, bool isSame, int weeks)
    {
        Assert.Equal(RankRobot.Keys.Sum(static type => RankRobot.Get(type)!.Num), Season.Robots.Count);
        Account.Score = 100;
        long start = Season.SeasonStartTime, played = Season.LastCalcTime;
        string?[] names = [.. Season.Robots.Values.Select(static robot => robot.name)];
        int[] scores = [.. Season.Robots.Values.Select(static robot => robot.score)];

        session.Restart(TimeSpan.FromHours(hours));

        Assert.Equal((score, isSame), (Account.Score, names.SequenceEqual(Season.Robots.Values.Select(static robot => robot.name))));
        // On a clock that was set back no season begins in the future, and it ends when its countdown does.
        Assert.Equal(start + weeks * 7 * 24 * 3600L, Season.SeasonStartTime);
        // An hour that has begun is played when it is over.
        if (hours is > 0 and < 2) Assert.Equal(played + (int)hours * 3600, Season.LastCalcTime);
        if (hours is > 0 and < 1) Assert.Equal(scores, Season.Robots.Values.Select(static robot => robot.score));
        Assert.True(Season.Robots.Values.All(static robot => robot.score >= 0));
    }

    /// <summary>Nobody can do more than win all matches of each day; who wins most of them belongs to the first after some weeks.</summary>
    [Theory, InlineData(5, 1, 2), InlineData(4, 1, 5), InlineData(3, 6, 25)]
    public void The_ranking_has_a_place_for_everybody_also_at_its_top(int winsADay, int best, int worst)
    {
        Dice.Play.Seed(1);
        for (int day = 0; day < 3 * 14; day++)
        {
            if (day > 0) session.Restart(TimeSpan.FromDays(1));
            for (int match = 0; match < Constants.PVP_EVERYDAY_COUNT; match++) Season.CheckExpect(match < winsADay);
        }
        Assert.InRange(Season.GetSelfRank(), best, worst);
    }

    [Fact]
    public void An_opponent_whose_kind_the_tables_no_longer_have_stays_away()
    {
        RobotData gone = Season.Robots.Values.First();
        gone.type = 99;
        Season.Save();
        session.Restart(TimeSpan.FromHours(30));
        Assert.DoesNotContain(gone.id, Season.Robots.Keys);
        Assert.NotEmpty(Season.Robots);
    }

    [Fact]
    public void Who_has_won_enough_for_a_day_plays_on_after_midnight()
    {
        foreach (RobotData robot in Season.Robots.Values) robot.dayScoreCount = Constants.PVP_ROBOT_DAY_SCORE_CHANGE_RANGE.y;
        Season.Save();
        int[] scores = Scores();
        session.Restart(TimeSpan.FromHours(10));
        Assert.Equal(scores, Scores());
        session.Restart(TimeSpan.FromHours(20));
        Assert.NotEqual(scores, Scores());

        static int[] Scores() => [.. Season.Robots.Values.Select(static robot => robot.score)];
    }

    [Fact]
    public void The_player_stands_below_his_equals_and_meets_those_around_him()
    {
        foreach (RobotData robot in Season.Robots.Values) robot.score = 10 * robot.id;
        Account.Score = 250;
        Assert.Equal((27, 0, 250), (Season.GetSelfRank(), Season.Ranking()[26].id, Season.Ranking()[25].score));
        int[] near = [.. Season.GetNearbyRobot(99, 10).Select(static robot => robot.id).Order()];
        Assert.Equal((20, 15, 34), (near.Length, near[0], near[^1]));
        Assert.Equal(3, Season.GetNearbyRobot(3, 10).Distinct().Count());
    }

    /// <summary>After two defeats in a row the next opponents are easier, also when matches have opened while the game ran.</summary>
    [Fact]
    public void Whoever_keeps_losing_meets_easier_opponents()
    {
        Account.PlayerLv = 1;
        session.Restart();
        Account.PlayerLv = 12;
        Season.LaterInit();
        while (Season.PvpVirtual <= PvpWinRate1.Count) Season.CheckExpect(Season.PvpVirtual % 2 == 0);
        for (int i = 0; i < 3; i++) Season.CheckExpect(false);
        Assert.Contains(Season.NextId, PvpDiffTemplate.Get(2)!.GroupIds);
    }

    [Fact]
    public void Each_match_moves_the_player_and_decides_who_comes_next()
    {
        Account.Score = 10;
        Season.CheckExpect(false);
        Assert.Equal((0, 0, -10), (Account.Score, Season.Score, Season.LastChange));
        Season.CheckExpect(true);
        Assert.Equal((Constants.PVP_WIN_SCORE, Constants.PVP_WIN_SCORE), (Account.Score, Season.Score));
        for (int i = 0; i < 50; i++)
        {
            bool isWon = i % 3 > 0;
            int before = Season.PvpVirtual;
            Season.CheckExpect(isWon);
            // Whoever has surprised everybody meets stronger ones next, or weaker ones.
            int[] groups = PvpDiffTemplate.Get(isWon ? 4 : 2)!.GroupIds;
            if (Season.PvpVirtual == before) Assert.Contains(Season.GetDiffGroupId(), groups);
            else Assert.Equal(-1, Season.NextId);
        }
    }
}
