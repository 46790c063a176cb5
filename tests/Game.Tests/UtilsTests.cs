using Engine.Drawing;
using Engine.Physics;
using GamePlay.Battle;
using Structure;

namespace Game.Tests;

public sealed class UtilsTests : IDisposable
{
    readonly TablePackage package = new();

    public UtilsTests() => package.ShipOurs();

    public void Dispose() => package.Dispose();

    [Theory]
    [InlineData("2026-03-08T23:59", "2026-03-09T00:00", false, true), InlineData("2026-03-02T00:00", "2026-03-08T23:59", true, true)]
    [InlineData("2025-12-31T12:00", "2026-01-01T12:00", false, false), InlineData("2025-03-04T12:00", "2026-03-04T12:00", false, false)]
    public void Weeks_begin_on_Monday_and_anew_with_each_year(string one, string other, bool isSameWeek, bool isSameMonth)
    {
        (DateTime a, DateTime b) = (DateTime.Parse(one), DateTime.Parse(other));
        Assert.Equal((isSameWeek, isSameMonth), (Utils.IsAtSameWeek(a, b), Utils.IsAtSameMonth(a, b)));
        Assert.Equal((isSameWeek, isSameMonth), (Utils.IsAtSameWeek(b, a), Utils.IsAtSameMonth(b, a)));
    }

    [Fact]
    public void The_next_week_is_the_first_moment_that_lies_in_another_one()
    {
        for (DateTime now = new(2026, 12, 14, 20, 0, 0); now.Year < 2029; now = now.AddDays(1))
        {
            DateTime next = Utils.GetNextWeek(now);
            Assert.Equal((true, false), (Utils.IsAtSameWeek(next.AddTicks(-1), now), Utils.IsAtSameWeek(next, now)));
        }
    }

    /// <summary>The 2nd of March 2026 is a Monday.</summary>
    [Theory]
    [InlineData("2026-03-02T10:00", "2026-03-09T08:00", "2026-02-23T08:00", "2026-03-02T08:00")]
    [InlineData("2026-03-08T23:00", "2026-03-09T08:00", "2026-03-02T08:00", "2026-03-02T08:00")]
    [InlineData("2026-03-04T15:00", "2026-03-09T08:00", "2026-03-02T08:00", "2026-03-02T08:00")]
    public void The_next_Monday_is_never_today_the_last_one_only_if_allowed(string now, string next, string last, string lastOrToday)
    {
        DateTime time = DateTime.Parse(now);
        Assert.Equal(DateTime.Parse(next), Utils.NextTime(time, 1, 8, 0));
        Assert.Equal(DateTime.Parse(last), Utils.LastTime(time, 1, 8, 0, false));
        Assert.Equal(DateTime.Parse(lastOrToday), Utils.LastTime(time, 1, 8, 0, true));
    }

    [Theory]
    [InlineData(0, "0m 0s", "0 s left"), InlineData(60, "1m 0s", "60 s left"), InlineData(3600, "1h", "60 min"), InlineData(3660, "1h 1m", "1 h left")]
    [InlineData(86400, "1d 0h", "24 h left"), InlineData(86401, "1d 0h", "1 d left")]
    public void Remaining_times_show_their_largest_units(int seconds, string two, string one) =>
        Assert.Equal((two, one), (Utils.FormatTime(seconds), Utils.RefreshTimeTxt(seconds)));

    [Fact]
    public void Seconds_and_local_times_lead_back_to_each_other()
    {
        foreach (int seconds in (int[])[0, 1767225599, 1782864000, int.MaxValue]) Assert.Equal(seconds, Utils.ToSeconds(Utils.ToLocalTime(seconds)));
        Assert.Equal((60, 3600), (Utils.GetMinuteStartTimestamp(119), Utils.GetHourStartTimestamp(7199)));
        Assert.Equal(DateTimeKind.Local, Utils.GetTimeNow().Kind);
    }

    [Fact]
    public void Curves_lines_and_directions_are_as_drawn_on_paper()
    {
        Assert.Equal(new(0.5f, 0.75f), Utils.Bezier3(new(0, 0), new(0, 1), new(1, 1), new(1, 0), 0.5f));
        Assert.Equal(Utils.Bezier(0, 1, 1, 0, 0.3f), Utils.Bezier3(new(0, 0), new(0, 1), new(1, 1), new(1, 0), 0.3f).Y, 5);
        Vector2[] path = Utils.GetBezier2PathPoints(new(1, 2), new(5, 9), new(3, 4), 20);
        Assert.Equal((new Vector2(1, 2), new Vector2(3, 4)), (path[0], path[^1]));
        Assert.True(Vector2.Distance(new(0, 1), Utils.RotateByZ(new(1, 0), 90)) < 1e-6f);
        Assert.True(Vector2.Distance(new(0, 2), Utils.GetSymmetricPoint(new(0, 0), new(3, 3), new(2, 0))) < 1e-6f);
        Assert.Equal((true, new Vector2(0.5f, 0.5f)), Utils.GetTwoLineIntersection(new(0, 0), new(0.1f, 0.1f), new(0, 1), new(1, 0)));
        Assert.Equal((false, Vector2.Zero), Utils.GetTwoLineIntersection(new(0, 0), new(1, 1), new(0, 1), new(1, 2)));
        Assert.True(Utils.IsCoaxial(EDir.Up, EDir.Down) && !Utils.IsCoaxial(EDir.Left, EDir.Up) && Utils.HasNoCoaxial([EDir.Left, EDir.Up], EDir.Right));
    }

    [Fact]
    public void What_the_camera_sees_is_on_the_screen()
    {
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.Size = 16 / 1.1f;
        camera.Owner.Add<CameraFollow2D>().SetBounds(new(-100), new(100));
        Assert.Equal((true, false, true), (Utils.IsVisible(new(9, 0)), Utils.IsVisible(new(9.1f, 0)), Utils.IsVisible(new(9.1f, 20), true)));
        Assert.Equal((true, false, false),
            (Utils.InScreen(camera, new(10, 0), 3, 1), Utils.InScreen(camera, new(10, 0), 1, 9), Utils.InScreen(null, default, 1, 1)));
        // Up and to the right, out through the right edge; down, through the wall.
        Vector2 right = Utils.CalcDirToBattleArea(new(0, 0), new(4, 1), -5), down = Utils.CalcDirToBattleArea(new(0, 0), new(1, -4), -5);
        Assert.Equal((8.82f, 2.205f, 1.25f, -5f), (right.X, right.Y, down.X, down.Y));

        SceneObject thing = new("box") { Position = new(10, 10), LocalScale = new(2, 1) };
        BoxCollider box = thing.Add<BoxCollider>();
        (box.Size, box.Offset) = (new(2, 4), new(1, 0));
        Assert.Equal((new Vector2(12, 10), 2f, 2f), Utils.GetSizeInfo(box));
    }

    [Fact]
    public void Rewards_of_one_kind_become_one()
    {
        List<MoneyData> sum = Utils.MergeRewardDatas([new(1, 5)], [new MoneyData(1, 2), new MoneyData(2, 3), new MoneyData(2, 4)]);
        Assert.Equal([(1, 7), (2, 7)], sum.Select(money => (money.id, money.num)));
        Dictionary<string, string> old = new() { ["a"] = "1", ["b"] = "2", ["c"] = "3" }, now = new() { ["a"] = "1", ["b"] = "5", ["d"] = "4" };
        Assert.Equal(["d4", "b5"], Utils.CompareDictionaries(old, now).Select(change => change.Key + change.Value));
    }
}
