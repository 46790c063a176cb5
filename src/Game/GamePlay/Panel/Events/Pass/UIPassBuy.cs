using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Shows everything that a pass can give, and sells it. Opened with the pass.</summary>
public sealed class UIPassBuy : UIPanelBase
{
    Pass.Data pass = null!;

    public override string PrefabPath => "Fund/UIPassBuy";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake() => MComponent.GetComp<MButton>("btnBuy", () =>
    {
        if (GameUISwitch.IsOffered(LevelPassManager.IsOnSale(pass.Id))) SDKManager.Purchase(pass.ProductId!);
    });

    public override void OnOpen(object[] args)
    {
        int passId = (int)args[0];
        pass = Pass.Get(passId)!;
        MComponent.GetObj<SceneObject>("eff3")!.SetActive(passId is 8 or 9);
        Utils.SetLang(MComponent.GetComp<Text>("txt_name")!, pass.Name!);
        BindItem<UIImageItem>("img_icon")!.SetImage(pass.BuyBg, false);
        UIItemGroupLogic<UICommonItem> items = GenItemGroupLogic<UICommonItem>("items")!;
        items.ClearAllItem();
        foreach (MoneyData reward in LevelPassManager.Instance.GetPassRewards(passId)) items.AddItem().Show(reward);
        MComponent.GetComp<Text>("txt_price")!.Content = SDKManager.GetLocalizedProductPrice(pass.ProductId!);
    }

    public override void OnClose() { }
}
