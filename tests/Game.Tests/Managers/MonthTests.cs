using Playthrough.Life;

namespace Game.Tests.Managers;

public sealed class MonthTests : IDisposable
{
    const int Days = 35, Week = 7;

    readonly Session session;

    public MonthTests()
    {
        ABConfig.petABConfig = new() { Open = true, UnlockLv = 4 };
        ABConfig.shelterUpTime.Open = true;
        session = new();
    }

    public void Dispose()
    {
        session.Dispose();
        ABConfig.petABConfig = new();
        ABConfig.shelterUpTime.Open = false;
    }

    /// <summary>What keeps coming has a use, for whoever never pays: no currency grows for a week while nothing that he lacks costs it.</summary>
    [Fact]
    public void Whatever_keeps_coming_in_the_first_weeks_has_a_use()
    {
        Dice.Play.Seed(1);
        ChapterManager.Instance.ChangeChapter(1);
        // Each currency that has no use, since when, and how much of it there was then.
        Dictionary<int, (int Day, int Amount)> idle = [];
        Dictionary<int, string> piles = [];
        for (int day = 0; day < Days; day++)
        {
            session.Restart(new DateTimeOffset(2026, 3, 3, 20, 0, 0, TimeSpan.Zero).AddDays(day) - session.Host.Now);
            new DailyPlayer(false).Visit(day, 1);
            HashSet<int> wanted = DailyPlayer.Wanted();
            foreach ((int id, int amount) in MoneyManager.Instance.moneys)
            {
                if (wanted.Contains(id)) idle.Remove(id);
                else if (idle.TryAdd(id, (day, amount)) || amount <= idle[id].Amount) continue;
                else if (day - idle[id].Day >= Week) piles[id] = $"{id} since day {idle[id].Day + 1}: {idle[id].Amount}, now {amount}";
            }
        }
        Assert.Empty(piles.Values);
    }
}
