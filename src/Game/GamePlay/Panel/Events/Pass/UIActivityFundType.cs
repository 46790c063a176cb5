using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The track of an event's fund.</summary>
public sealed class UIActivityFundType : UIPassTrack
{
    UIActivityFundConfig config = null!;
    SceneObject btnBuy = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.LevelPassChanged] = _ => OnLevelPassChanged(),
        [MessageConst.ChangeLanguage] = _ => ShowGoal(),
    };

    protected override int Level => config.Point();

    public override void Awake()
    {
        BindTrack("loopList");
        btnBuy = MComponent.GetComp<MButton>("btnBuy", () => OnBuyPass(passIds[1]))!.Owner;
    }

    public void SetType(UIActivityFundConfig fund)
    {
        config = fund;
        ShowRows(fund.PassIds);
        MoveTo();
        string product = Pass.Get(passIds[1])!.ProductId!;
        if (fund.Place is { } place) SDKManager.TrackPurchaseShow(product, place);
        MComponent.GetComp<Text>("txt_price")!.Content = SDKManager.GetLocalizedProductPrice(product);
        ShowGoal();
        OnLevelPassChanged();
        RefreshState();
        StartLoopTimer(1, RefreshState);
    }

    protected override UIItemBase MakeRow(UISuperGridLogic grid, int index)
    {
        UIActivityFundItem row = grid.GetItem<UIActivityFundItem>("UIActivityFundItem");
        row.Show(lps[index], index, target, lps.Count, passIds);
        return row;
    }

    void ShowGoal() =>
        MComponent.GetComp<Text>("txtGoal")!.Content = config.Goal == null ? "" : Utils.FormatLanguage(config.Goal, Level, lps[^1].passPoints![passIds[0]].Point);

    void OnLevelPassChanged()
    {
        bool isOpen = PurchaseManager.Instance.CheckPassOpen(passIds[1]);
        btnBuy.SetActive(!isOpen);
        MComponent.GetObj<SceneObject>("goBought")!.SetActive(isOpen);
        RefreshRows();
    }

    /// <summary>An event ends; the fund of the matches stays, and tells how far the player is.</summary>
    void RefreshState() => MComponent.GetComp<Text>("txt_time")!.Content = config.Event == EFunction.None ? UIMatchFundGroup.Won : config.RemainTime;
}
