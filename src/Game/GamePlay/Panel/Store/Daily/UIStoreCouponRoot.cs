using ConfigData;

namespace GamePlay.Panel;

/// <summary>What coupons buy, and how many of them the player has.</summary>
public sealed class UIStoreCouponRoot : UIStoreRoot
{
    [Child] UIItemGroupLogic<UIStoreCouponItem> itemGroup = null!;
    [Child] UITopMoneyItem held = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.StoreCouponChanged] = OnStoreCouponChanged };

    public void Init()
    {
        List<CouponStore.Data> rows = ShopManager.GetCouponStores();
        held.SetMoneyType(rows[0].CostId);
        itemGroup.ClearAllItem();
        foreach (CouponStore.Data row in rows) itemGroup.AddItem().SetData(row);
    }

    public override void Refresh() => itemGroup.Refresh();

    void OnStoreCouponChanged(object[] args) => Refresh();
}
