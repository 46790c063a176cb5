using ConfigData;

namespace GamePlay.Panel;

/// <summary>What coupons buy.</summary>
public sealed class UIStoreCouponRoot : UIStoreRoot
{
    [Child] UIItemGroupLogic<UIStoreCouponItem> itemGroup = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.StoreCouponChanged] = OnStoreCouponChanged };

    public void Init()
    {
        itemGroup.ClearAllItem();
        foreach (CouponStore.Data row in ShopManager.GetCouponStores()) itemGroup.AddItem().SetData(row);
    }

    public override void Refresh() => itemGroup.Refresh();

    void OnStoreCouponChanged(object[] args) => Refresh();
}
