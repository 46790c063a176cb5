using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Shows everything that a pass can give, what of it comes at once and how long there is for the rest, and sells it. Opened with the pass.</summary>
public sealed class UIPassBuy : UIPanelBase
{
    [Child] UIItemGroupLogic<UICommonItem> items = null!, reached = null!;
    [Child] SceneObject goTime = null!, goNothing = null!, eff3 = null!;
    [Child] Text txtTime = null!, txt_name = null!, txt_price = null!;
    [Child] MButton btnBuy = null!;
    [Child] UIImageItem img_icon = null!;
    Pass.Data pass = null!;

    public override string PrefabPath => "Fund/UIPassBuy";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool IsOutdated => PurchaseManager.Instance.CheckPassOpen(pass.Id);

    public override void Awake() => BindClick(btnBuy, () =>
    {
        if (GameUISwitch.IsOffered(LevelPassManager.IsOnSale(pass.Id))) SDKManager.Purchase(pass.ProductId!);
    });

    public override void OnOpen(object[] args)
    {
        int passId = (int)args[0];
        pass = Pass.Get(passId)!;
        eff3.SetActive(LevelPassManager.PowerPasses.Contains(passId));
        Utils.SetLang(txt_name, pass.Name!);
        img_icon.SetImage(pass.BuyBg, false);
        UICommonItem.Show(items, LevelPassManager.Instance.GetPassRewards(passId));
        UICommonItem.Show(reached, LevelPassManager.Instance.GetReachedRewards(passId));
        goNothing.SetActive(reached.GetItemCount() == 0);
        txt_price.Content = SDKManager.GetLocalizedProductPrice(pass.ProductId!);
        ShowTime();
        StartLoopTimer(1, ShowTime);
    }

    public override void OnClose() { }

    void ShowTime()
    {
        TimeSpan? left = LevelPassManager.GetTimeLeft(pass.Id);
        goTime.SetActive(left != null);
        txtTime.Content = left > TimeSpan.Zero ? Utils.GetLanguage("Endsin") + Utils.FormatTime(left.Value) : "--:--";
    }
}
