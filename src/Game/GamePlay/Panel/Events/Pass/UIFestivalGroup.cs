/*
 * Adds to the track of passes a countdown, the candy held and a way to buy more of it for gems.
 * The add button leads through OnAddBtnClick and AskForCandy to the buying panel, which calls
 * BuyHalloweenCandy with the chosen count. CandyHeld and CandyBuyLimit are worked out anew at each
 * reading, so the checks before and after that panel may see different numbers. The limit needs
 * rows in lps, since Max throws on an empty sequence.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The festival's passes, how long it lasts, and the candy that counts for them.</summary>
public sealed class UIFestivalGroup : UIPassGroup
{
    const int Candy = (int)MoneyType.Halloween;

    [Child] MButton btn_add = null!, btn_common_question = null!;
    [Child] LocalizedText txt_name = null!;
    [Child] Text txt_remain = null!, txt_moneyCount = null!;
    [Child] UIImageItem imgCandy = null!;

    protected override bool HasLine => false;

    /// <summary>
    /// Starts from the receivers of the base class, so that its own messages still arrive.
    /// </summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new(base.MessageDic) { [MessageConst.MoneyChanged] = _ => RefreshMoneyCount() };

    static int CandyHeld => MoneyManager.Instance.GetMoneyNum(Candy);

    /// <summary>The candy that the track can still use.</summary>
    int CandyBuyLimit => Math.Max(0, lps.SelectMany(static row => row.passPoints!.Values).Max(static step => step.Point) - CandyHeld);

    public override void Awake()
    {
        base.Awake();
        BindClick(btn_add, OnAddBtnClick);
        BindClick(btn_common_question, OnClickMessage);
        ShowTime();
        StartLoopTimer(1, ShowTime);
    }

    public override void Show(List<int> ids)
    {
        base.Show(ids);
        // Without a running festival the name keeps whatever it showed before.
        if (FestivalActivityManager.Instance.Current is { } festival) txt_name.SetLang(festival.Name);
        imgCandy.SetImage(MoneyConfig.Get(Candy)!.Icon, false);
        RefreshMoneyCount();
    }

    protected override UIItemBase MakeRow(UISuperGridLogic grid, int index)
    {
        UIFestivalItem row = grid.GetItem<UIFestivalItem>("UIFestivalItem");
        row.Show(lps[index], index, target, lps.Count, passIds);
        return row;
    }

    void ShowTime()
    {
        txt_remain.Owner.SetActive(FestivalActivityManager.Instance.Current != null);
        txt_remain.Content = Utils.FormatTime(FestivalActivityManager.Instance.RemainSeconds);
    }

    void RefreshMoneyCount()
    {
        txt_moneyCount.Content = FrameUtils.FormatHeld(CandyHeld);
        // The limit is the highest point of any step, in either pass, less the candy held. If the
        // last step needs 500 and the player holds 480, he can buy 20; from 500 on the button is
        // gone.
        btn_add.Owner.SetActive(CandyBuyLimit > 0);
    }

    void OnAddBtnClick()
    {
        int price = MoneyConfig.Get(Candy)!.GemBuyCost;
        // A price below 1 counts as missing from the config, and stops here before candy could be
        // offered for nothing.
        if (price < 1) DLog.LogError("万圣节糖果未配置宝石购买单价");
        else if (CandyBuyLimit < 1) AudioMgr.Instance.PlaySound("ui_error");
        else AskForCandy(price);
    }

    void AskForCandy(int price) => OpenPanel<UIBuyMaterial>(new UIBuyMaterial.BuyData
    {
        RewardId = Candy, RewardNum = 1, CostId = (int)MoneyType.Gem, CostNum = price, Limit = CandyBuyLimit, OnBuy = BuyHalloweenCandy,
    });

    /// <summary>
    /// The count and the festival are checked again at payment, since the limit given to the panel
    /// dates from its opening. Where a check fails there is no price, only null. At 3 gems apiece,
    /// 20 candies would cost 60.
    /// </summary>
    bool BuyHalloweenCandy(int count) => MoneyManager.Pay(
        () => count >= 1 && count <= CandyBuyLimit && GameUISwitch.IsOffered(FestivalActivityManager.Instance.IsOpen)
            ? new(MoneyType.Gem, count * MoneyConfig.Get(Candy)!.GemBuyCost)
            : null,
        MoneyManager.GetGoodsName(Candy, count), ItemTransactionPlacement.level_pass, () =>
        {
            MoneyManager.Instance.Grant(new() { moneyList = [new(Candy, count)] }, ItemTransactionPlacement.level_pass);
            // Comes after the grant, so that the track is built with the new candy already
            // counted.
            Show(passIds);
            ClosePanel<UIBuyMaterial>();
        });

    static void OnClickMessage()
    {
        if (FestivalActivityManager.Instance.Current is { } festival)
            UICommonMessage.Show(Utils.GetLanguage(festival.Tittle!), Utils.GetLanguage(festival.Desc!));
    }
}
