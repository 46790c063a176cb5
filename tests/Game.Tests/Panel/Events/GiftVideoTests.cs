using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Gifts of an event that a video pays for.</summary>
public sealed class GiftVideoTests() : PanelWorld(2, adverts: "house")
{
    const int Gift = 2;

    /// <summary>The player's other device may have taken the last ones meanwhile.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_gift_is_given_after_its_video_unless_it_is_sold_out_by_then(bool isSoldOut)
    {
        AccountManager.Instance.PlayerLv = 13;
        Game.Host.Run(2);
        Panels.ClosePanel<UILevelUp>();
        Panels.OpenPanelSync<UIActivityGift>(EFunction.DiceGift);
        Game.Host.Run(0.6);
        List<MButton> buttons = [];
        Part<UIActivityGift>("goScroll").GetAllBelow(buttons);
        buttons.Find(static button => button.Name == "btnAD")!.Click();
        Game.WaitFor<UIHouseAd>();
        int limit = ActivityGift.Get(Gift)!.LimitCount;
        if (isSoldOut) ShopManager.Instance.ActivityGiftData[Gift] = limit;
        Game.WaitFor(static () => RewardVideoManager.Instance.TodayRvCount > 0);
        Game.Host.Run(0.1);
        Assert.Equal(isSoldOut ? limit : 1, ShopManager.Instance.GetActivityGiftBuyCount(Gift));
    }
}
