namespace GamePlay.Panel;

/// <summary>The offers of the day, and what coupons buy.</summary>
public sealed class UIStoreDailyContent : UIStoreContent
{
    [Child] UIStoreCouponRoot coupon = null!;

    [Child] public UIStoreDailyOfferRoot dailyOfferRoot { get; private set; } = null!;

    public override void Refresh()
    {
        base.Refresh();
        coupon.Refresh();
        dailyOfferRoot.Refresh();
    }

    protected override void Init()
    {
        coupon.Init();
        dailyOfferRoot.Init();
    }
}
