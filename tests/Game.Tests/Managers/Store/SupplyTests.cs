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

    /// <summary>The offer is for one day, and the next one begins without a choice.</summary>
    [Fact]
    public void A_crate_that_is_paid_the_day_after_holds_what_was_chosen()
    {
        const int purpleStone = 1;
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.CombatSupplyBoxB)!.ParamArgs1[0];
        CombatSupplyBoxReward.Data crate = CombatSupplyBoxReward.Get(CombatSupplyBox.Get(EFunction.CombatSupplyBoxA)!.Rewards[0])!;
        GiveUp();
        ActivityManager.Instance.SetCombatSupplyCustomData(crate.Id, [purpleStone]);
        session.Restart(TimeSpan.FromDays(1));
        Assert.False(ActivityManager.Instance.IsCombatSupplyBoxOpen(EFunction.CombatSupplyBoxA));
        Assert.True(SDKManager.OnPurchaseComplete(new() { ProductId = crate.ProductId!, TransactionID = "late" }));
        Assert.Equal(EQuality.Quality4, StoneManager.GetStoneConfig(Assert.Single(StoneManager.Instance.stoneDatas.Keys))!.Quality);

        RewardVideoManager.Instance.AnyIAP = false;
        session.Restart(TimeSpan.FromDays(1));
        GiveUp();
        Assert.True(ActivityManager.Instance.IsCombatSupplyBoxOpen(EFunction.CombatSupplyBoxA));
        Assert.False(ActivityManager.Instance.ActivityGiftSelected(crate.Id));
    }

    /// <summary>Its countdown is what the player trusts.</summary>
    [Theory]
    [InlineData(12, 14)]
    [InlineData(23, 24)]
    public void A_crate_ends_when_it_says_and_never_later_than_the_day(int hour, int end)
    {
        session.Restart(TimeSpan.FromHours(24 + hour) - session.Host.Now.TimeOfDay);
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.CombatSupplyBoxB)!.ParamArgs1[0];
        GiveUp();
        Assert.Equal((end - hour) * 3600, ActivityManager.Instance.GetCombatSupplyBoxEndTime(EFunction.CombatSupplyBoxA) - GamePlay.Utils.GetTime());
    }

    static void GiveUp()
    {
        FunctionUnlockMgr.Instance.CheckAll(true);
        for (int i = 0; i < CombatSupplyBox.Get(EFunction.CombatSupplyBoxA)!.FailCountOpen; i++) MessageCenter.Announce(MessageConst.BattleGiveUp);
    }
}
