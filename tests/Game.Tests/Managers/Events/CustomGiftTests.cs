using ConfigData;

namespace Game.Tests.Managers;

public sealed class CustomGiftTests : IDisposable
{
    const int Free = 21, ForGems = 23;

    readonly Session session;

    public CustomGiftTests()
    {
        ABConfig.customActivity = new() { DaySinceInstall = 0 };
        session = new();
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.CustomFund)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
    }

    public void Dispose()
    {
        session.Dispose();
        ABConfig.customActivity = new();
    }

    static ShopManager Shop => ShopManager.Instance;

    /// <summary>Three days of each week a dot leads him to the free gift, with what he has chosen. What is sold once a run is back with the next.</summary>
    [Fact]
    public void Gifts_of_ones_choice_come_back_each_week_as_new()
    {
        int gold = MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), runs = 0, days = 0;
        bool wasOpen = false;
        for (int day = 0; day < 60; day++)
        {
            bool isOpen = ActivityManager.IsCustomOpen;
            Assert.Equal(isOpen, RedDotMgr.Instance.IsRed(EFunction.CustomFund));
            if (isOpen && !wasOpen)
            {
                runs++;
                Assert.Equal((false, 0), (Shop.ActivityGiftSelected(Free), Shop.GetActivityGiftBuyCount(ForGems)));
                Shop.SetActivityGiftCustomData(Free, [0]);
                Shop.ActivityGiftData[ForGems] = 3;
            }
            if (isOpen)
            {
                days++;
                Assert.Equal((0, 3), (Shop.GetActivityGiftBuyCount(Free), Shop.GetActivityGiftBuyCount(ForGems)));
                Shop.BuyActivityGift(Free);
                Assert.False(RedDotMgr.Instance.IsRed(EFunction.CustomFund));
            }
            wasOpen = isOpen;
            session.Restart(TimeSpan.FromDays(1));
            GameManager.CheckPassDays();
        }
        Assert.Equal((9, 27), (runs, days));
        Assert.Equal(days * ActivityGift.Get(Free)!.SelectPool1[0].y, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold) - gold);
        Assert.Equal(0, Log.Errors);
    }
}
