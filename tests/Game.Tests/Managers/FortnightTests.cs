using Playthrough.Life;

namespace Game.Tests.Managers;

public sealed class FortnightTests : IDisposable
{
    const int Days = 14;

    readonly Session session = new();

    public FortnightTests() => ABConfig.shelterUpTime.Open = true;

    public void Dispose()
    {
        ABConfig.shelterUpTime.Open = false;
        session.Dispose();
    }

    /// <summary>
    /// Whether he comes once a day or whenever he can: something waits for him, he can buy something, whoever runs out of power gets
    /// more, and the next two days bring something new.
    /// </summary>
    [Theory]
    [InlineData(1, false, 20), InlineData(2, false, 8, 20), InlineData(3, false, 7, 12, 18, 22)]
    [InlineData(4, true, 20), InlineData(5, true, 8, 20), InlineData(6, true, 7, 12, 18, 22)]
    public void No_visit_is_empty_in_two_weeks(int seed, bool fightsAllAway, params int[] hours)
    {
        Dice.Play.Seed(seed);
        ChapterManager.Instance.ChangeChapter(1);
        List<DailyPlayer> days = [];
        for (int day = 0; day < Days; day++)
        {
            DailyPlayer player = new(fightsAllAway);
            for (int i = 0; i < hours.Length; i++)
            {
                session.Restart(new DateTimeOffset(new DateTime(2026, 3, 3 + day, hours[i], 0, 0)) - session.Host.Now);
                player.Visit(day, (i + 1f) / hours.Length);
            }
            days.Add(player);
        }

        Assert.All(days, day => Assert.All(day.Found, Assert.NotEmpty));
        Assert.All(days, day => Assert.Equal((true, 0), (day.Purchases > 0, day.Stranded)));
        Assert.All(days.Zip(days[1..]), pair => Assert.NotEmpty(pair.First.Events.Concat(pair.Second.Events)));
        Assert.True(days.Count(day => day.Events.Exists(one => one.StartsWith("weapon"))) >= 3);
        Assert.Contains("chapter 2", days[0].Events);
        Assert.Contains(days, static day => day.Events.Contains("chapter 7"));
        Assert.Empty(session.Errors);
    }
}
