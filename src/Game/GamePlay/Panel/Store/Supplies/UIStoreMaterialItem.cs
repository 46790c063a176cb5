using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A material of which the player can buy so many a day.</summary>
public sealed class UIStoreMaterialItem : UIItemBase
{
    [Child] Text txtName = null!, txtLimit = null!;
    [Child] UICommonItem goMaterial = null!;
    [Child("btnBuy")] UIPriceItem price = null!;
    [Child] MButton btnBuy = null!, btnSoldOut = null!;
    MaterialStore.Data data = null!;

    public override void Awake()
    {
        BindClick(btnBuy, () => OpenMaterialBuyPanel(data));
        BindClick(btnSoldOut, static () => UITip.Show(Utils.GetLanguage("UIMaterialStore7")));
    }

    public void SetData(MaterialStore.Data data)
    {
        this.data = data;
        txtName.Content = MoneyManager.GetMoneyName(data.MaterialId);
        goMaterial.Show(new(data.MaterialId, data.MaterialNum), canJump: false);
        price.Show(data.CostId, data.CostNum);
        Refresh();
    }

    /// <summary>Lets the player choose how many he wants, and again until he has had his share.</summary>
    public static void OpenMaterialBuyPanel(MaterialStore.Data row)
    {
        ShopManager shop = ShopManager.Instance;
        int left = row.Limit - shop.GetMaterialBuyCount(row.Id);
        UIManager.Instance.OpenPanel<UIBuyMaterial>(new UIBuyMaterial.BuyData
        {
            RewardId = row.MaterialId,
            RewardNum = row.MaterialNum,
            CostId = row.CostId,
            CostNum = row.CostNum,
            Limit = Math.Max(0, left),
            OnBuy = count => shop.BuyMaterialItem(row.Id, count, UIManager.Instance.ClosePanel<UIBuyMaterial>, count < left ? GoOn : null),
        });

        // The goods may have led him away from the shop.
        void GoOn()
        {
            if (UIManager.Instance.IsPanelOpen<UIStore>()) OpenMaterialBuyPanel(row);
        }
    }

    public override void Refresh()
    {
        int remain = Math.Max(data.Limit - ShopManager.Instance.GetMaterialBuyCount(data.Id), 0);
        txtLimit.Content = Utils.FormatLanguage("StoreLeftToday", remain);
        price.SetActive(remain > 0);
        btnSoldOut.Owner.SetActive(remain == 0);
    }
}
