using ConfigData;

namespace Game.Tests.Managers;

public sealed class FortnightTests : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    /// <summary>Whether he comes once a day or whenever he can, the game has about ten battles for him, and a reason to come back.</summary>
    [Theory]
    [InlineData(1, 20), InlineData(2, 8, 13, 20), InlineData(3, 7)]
    public void Two_weeks_of_play_always_have_something_to_buy_and_something_to_look_forward_to(int seed, params int[] hours)
    {
        Dice.Play.Seed(seed);
        ChapterManager.Instance.ChangeChapter(1);
        List<DailyPlayer> days = [];
        for (int day = 0; day < 14; day++)
        {
            DailyPlayer player = new();
            foreach (int hour in hours)
            {
                session.Restart(new DateTimeOffset(2026, 3, 3 + day, hour, 0, 0, TimeSpan.Zero) - session.Host.Now);
                session.Host.Run(11, 1);
                player.Visit();
            }
            days.Add(player);
        }

        Assert.InRange(days[0].Battles, 20, 35);
        Assert.All(days[1..], day => Assert.InRange(day.Battles, 9, 16));
        Assert.All(days, day => Assert.True(day.Purchases > 0));
        Assert.Contains("chapter 2", days[0].Events);
        Assert.All(days.Zip(days[1..]), pair => Assert.NotEmpty(pair.First.Events.Concat(pair.Second.Events)));
        Assert.True(days.Count(day => day.Events.Exists(one => one.StartsWith("weapon"))) >= 3);
        Assert.True(AccountManager.Instance.PlayerLv < PlayerLevelup.Count && !EquipManager.PartList.Exists(EquipManager.Instance.PartLvMax));
        Assert.Equal(0, Log.Errors);
    }
}
