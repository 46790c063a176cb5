using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The track of an event's fund, with a free pass and one for sale.</summary>
public sealed class UIActivityFundType : UIPassTrack
{
    [Child] Text txt_price = null!, txtGoal = null!, txt_time = null!;
    [Child] SceneObject goBought = null!;
    [Child] MButton btnBuy = null!;
    [Child] UISuperGridLogic loopList = null!;
    UIActivityFundConfig config = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.LevelPassChanged] = OnChanged,
        [MessageConst.ChangeLanguage] = OnChanged,
    };

    public override void Awake()
    {
        BindTrack(loopList);
        BindClick(btnBuy, () => OnBuyPass(passIds[1]));
    }

    public void SetType(UIActivityFundConfig fund)
    {
        config = fund;
        ShowRows(fund.PassIds);
        MoveTo();
        string product = Pass.Get(passIds[1])!.ProductId!;
        if (fund.Place is { } place) SDKManager.TrackPurchaseShow(product, place);
        ShowProgress();
        RefreshState();
        StartLoopTimer(1, RefreshState);
    }

    protected override UIItemBase MakeRow(UISuperGridLogic grid, int index)
    {
        UIActivityFundItem row = grid.GetItem<UIActivityFundItem>("UIActivityFundItem");
        row.Show(lps[index], index, target, lps.Count, passIds);
        return row;
    }

    /// <summary>Shows what has changed, on the track that was opened: those of the other events hear it, too.</summary>
    void OnChanged(object[] args)
    {
        if (passIds.Count > 0) ShowProgress();
    }

    void ShowProgress()
    {
        bool isOpen = PurchaseManager.Instance.CheckPassOpen(passIds[1]);
        txt_price.Content = SDKManager.GetLocalizedProductPrice(Pass.Get(passIds[1])!.ProductId!);
        btnBuy.Owner.SetActive(!isOpen);
        goBought.SetActive(isOpen);
        RefreshRows();
    }

    /// <summary>An event ends; the fund of the matches stays, and tells how far the player is.</summary>
    void RefreshState()
    {
        txt_time.Content = config.Event == EFunction.None ? UIMatchFundGroup.Won : config.RemainTime;
        txtGoal.Content = config.Goal == null ? "" : Utils.FormatLanguage(config.Goal, Level, lps[^1].passPoints![passIds[0]].Point);
    }
}
