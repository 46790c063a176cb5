using ConfigData;

namespace Game.Tests.Managers;

public sealed class SupplyTests : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    [Fact]
    public void The_supply_comes_for_a_week_rests_a_day_and_comes_with_other_weapons()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.WeaponSupply)!.ParamArgs1[0];
        string days = "";
        for (int day = 0; day < 18; day++)
        {
            if (day > 0) session.Restart(TimeSpan.FromDays(1));
            ActivityManager supply = ActivityManager.Instance;
            days += supply.IsOpen ? $"{supply.GroupId}" : "-";
            if (!supply.IsOpen) continue;
            Assert.InRange(supply.SupplyEnd - GamePlay.Utils.GetTimeNow(), TimeSpan.Zero, TimeSpan.FromDays(7));
            int offer = ActivityManager.GetWeaponSupplyByGroup(supply.GroupId)[0].items[0].Id;
            Assert.Equal(day % 8 == 0, supply.CheckGet(offer));
            supply.GetReward(offer);
        }
        Assert.Equal("0000000-1111111-00", days);
    }

    [Fact]
    public void An_offer_is_given_once()
    {
        int piece = WeaponSupplyItem.Get(11)!.Rewards[0].x;
        for (int i = 0; i < 2; i++) ActivityManager.Instance.GetReward(11);
        Assert.Equal(WeaponSupplyItem.Get(11)!.Rewards[0].y, MoneyManager.Instance.GetMoneyNum(piece));
    }
}
