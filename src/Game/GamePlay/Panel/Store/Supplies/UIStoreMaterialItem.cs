using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A material of which the player can buy so many a day.</summary>
public sealed class UIStoreMaterialItem : UIItemBase
{
    [Child] Text txtName = null!, txtLimit = null!;
    [Child] UICommonItem goMaterial = null!;
    [Child] UIPriceItem btnBuy = null!;
    [Child] SceneObject btnSoldOut = null!;
    MaterialStore.Data data = null!;

    public override void Awake()
    {
        MComponent.GetComp<MButton>("btnBuy", () => ShopManager.Instance.OpenMaterialBuyPanel(data));
        MComponent.GetComp<MButton>("btnSoldOut", static () => UITip.Show(Utils.GetLanguage("UIMaterialStore7")));
    }

    public void SetData(MaterialStore.Data data)
    {
        this.data = data;
        txtName.Content = MoneyManager.GetMoneyName(data.MaterialId);
        goMaterial.Show(new(data.MaterialId, data.MaterialNum), canJump: false);
        btnBuy.Show(data.CostId, data.CostNum);
        Refresh();
    }

    public override void Refresh()
    {
        int remain = Math.Max(data.Limit - ShopManager.Instance.GetMaterialBuyCount(data.Id), 0);
        txtLimit.Content = Utils.FormatLanguage("UIActivityGiftItemScript1", remain, data.Limit);
        btnBuy.SetActive(remain > 0);
        btnSoldOut.SetActive(remain == 0);
    }
}
