using ConfigData;

namespace GamePlay.Panel;

/// <summary>All amounts of gems that can be bought.</summary>
public sealed class UIStoreGemGroup : UIItemBase
{
    [Child] UIItemGroupLogic<UIStoreGemItem> gemGroup = null!;

    public void Init()
    {
        gemGroup.ClearAllItem();
        foreach (Recharge.Data row in PurchaseManager.GetRechargeList()) gemGroup.AddItem().SetData(row);
    }
}
