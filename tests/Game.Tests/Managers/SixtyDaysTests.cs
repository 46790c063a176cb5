using Playthrough.Life;

namespace Game.Tests.Managers;

public sealed class SixtyDaysTests : IDisposable
{
    const int Days = 60, Week = 7;

    /// <summary>What he could use and gets none of.</summary>
    static readonly Dictionary<MoneyType, string> Dry = new()
    {
        [MoneyType.WashStone] = "he doesn't wash stones, so he leaves them in the shops",
        [MoneyType.Halloween] = "the next festival is in June", [MoneyType.HalloweenHead] = "the same",
    };

    /// <summary>What he gets and can't use.</summary>
    static readonly Dictionary<MoneyType, string> Idle = new() { [MoneyType.Survivor] = "38 of 45 people have work in the shelter; the others simply live there" };

    readonly Session session;

    public SixtyDaysTests()
    {
        ABConfig.petABConfig = new() { Open = true, UnlockLv = 4 };
        ABConfig.petLotteryABConfig = new() { Open = true, PetLotteryPassOpenOffset = 11 };
        ABConfig.festivalActivityABConfig.Open = true;
        ABConfig.shelterUpTime.Open = true;
        session = new();
    }

    public void Dispose()
    {
        session.Dispose();
        ABConfig.petABConfig = new();
        ABConfig.petLotteryABConfig = new();
        ABConfig.festivalActivityABConfig.Open = false;
        ABConfig.shelterUpTime.Open = false;
    }

    /// <summary>For whoever never pays: each day brings something to buy or to open; nothing piles up, and nothing runs dry.</summary>
    [Fact]
    public void Two_months_never_get_empty()
    {
        Dice.Play.Seed(1);
        ChapterManager.Instance.ChangeChapter(1);
        List<DailyPlayer> days = [];
        // Each currency that has no use: since when, and how much of it there was then; and when each last came in.
        Dictionary<int, (int Day, int Amount)> idle = [];
        Dictionary<int, int> piles = [], last = [], lastIncome = [];
        HashSet<int> wanted = [];
        for (int day = 0; day < Days; day++)
        {
            session.Restart(new DateTimeOffset(new DateTime(2026, 3, 3, 20, 0, 0)).AddDays(day) - session.Host.Now);
            GlobalReceiver notice = _ => NoticeIncome(day);
            MessageCenter.Register(MessageConst.MoneyChanged, notice);
            days.Add(new(false));
            days[^1].Visit(day, 1);
            MessageCenter.UnRegister(MessageConst.MoneyChanged, notice);
            wanted = DailyPlayer.Wanted();
            foreach ((int id, int amount) in MoneyManager.Instance.moneys)
            {
                if (wanted.Contains(id)) idle.Remove(id);
                else if (idle.TryAdd(id, (day, amount)) || amount <= idle[id].Amount) continue;
                else if (day - idle[id].Day >= Week) piles[id] = amount;
            }
        }

        // A level alone is nothing: what it opens is told apart.
        Assert.DoesNotContain(days, static day => day.Purchases == 0 && day.Events.TrueForAll(static one => one.StartsWith("level")));
        Assert.All(days, static day => Assert.All(day.Found, Assert.NotEmpty));
        Assert.Empty(piles.Keys.Except(Idle.Keys.Select(static type => (int)type)));
        Assert.Equal(Dry.Keys.Order(), wanted.Where(id => lastIncome.GetValueOrDefault(id) < Days - 2 * Week).Select(static id => (MoneyType)id).Order());
        Assert.Empty(session.Errors);

        void NoticeIncome(int day)
        {
            foreach ((int id, int amount) in MoneyManager.Instance.moneys)
            {
                if (amount > last.GetValueOrDefault(id)) lastIncome[id] = day;
                last[id] = amount;
            }
        }
    }
}
