using GamePlay.Manager;
using Structure;

namespace Game.Tests.Managers;

public sealed class FortnightTests(Xunit.Abstractions.ITestOutputHelper output) : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    [Theory]
    [InlineData(20), InlineData(8, 13, 20)]
    public void Show(params int[] hours)
    {
        Dice.Play.Seed(1);
        ChapterManager.Instance.ChangeChapter(1);
        for (int day = 1; day <= 14; day++)
        {
            DailyPlayer player = null!;
            int b = 0, p = 0; List<string> ev = [];
            foreach (int hour in hours)
            {
                DateTimeOffset at = new(2026, 3, 1 + day, hour, 0, 0, TimeSpan.Zero);
                session.Restart(at - session.Host.Now);
                session.Host.Run(11, 1);
                player = new DailyPlayer();
                player.Visit();
                b += player.Battles; p += player.Purchases; ev.AddRange(player.Events);
            }
            output.WriteLine($"day {day}: battles {b}, bought {p}, gold {MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)}, gems {MoneyManager.Instance.GetMoneyNum(MoneyType.Gem)}, lv {AccountManager.Instance.PlayerLv}, atk {NumericalManager.Instance.Atk}, parts {string.Join(",", EquipManager.PartList.Select(EquipManager.Instance.GetPartLv))}, weapons {string.Join(",", WeaponManager.Instance.LevelDic.Values)}: {string.Join("; ", ev)}");
        }
    }
}
