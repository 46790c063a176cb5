namespace GamePlay.Panel;

/// <summary>The offers of the day, and what coupons buy.</summary>
public sealed class UIStoreDailyContent : UIStoreContent
{
    UIStoreCouponRoot coupon = null!;

    public UIStoreDailyOfferRoot dailyOfferRoot { get; private set; } = null!;

    public override void Awake()
    {
        dailyOfferRoot = BindItem<UIStoreDailyOfferRoot>("dailyOfferRoot")!;
        coupon = BindItem<UIStoreCouponRoot>("coupon")!;
    }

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
