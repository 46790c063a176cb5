using ConfigData;

namespace GamePlay.Panel;

/// <summary>The shops of events, each with a currency of its own. Opened with the shop to show first.</summary>
public sealed class UIExchangeStore : UIPanelBase
{
    /// <summary>The stores, in the order of the tabs.</summary>
    static readonly EFunction[] FUNC_LIST = [EFunction.DiceShop, EFunction.PVPShop, EFunction.PetLotteryShop];

    [Child("goTitle0", "goTitle1", "goTitle2")] SceneObject[] goTitleList = [];
    [Child("btnType0", "btnType1", "btnType2")] SceneObject[] goBtnTypeList = [];
    [Child] UITop goTop = null!;
    [Child] UISwitch switchType = null!;
    [Child] UILoopScrollLogic<UIExchangeStoreItem> goLoopScroll = null!;
    List<ExchangeStore.Data> rows = [];
    int curIndex;

    public override string PrefabPath => "ExchangeStore/UIExchangeStore";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.OnExchangeStoreChanged] = _ => goLoopScroll.Refresh(),
        [MessageConst.ChangeLanguage] = _ => goLoopScroll.Comp.RefreshCells(),
    };

    public override void OnOpen(object[] args)
    {
        int first = Array.IndexOf(FUNC_LIST, (EFunction)args[0]);
        if (first < 0)
        {
            DLog.LogError($"兑换商店传入的类型无法识别[{args[0]}]");
            return;
        }
        for (int i = 0; i < FUNC_LIST.Length; i++) goBtnTypeList[i].SetActive(IsFuncOpen(FUNC_LIST[i]));
        goLoopScroll.SetLoadCellFunc((item, index) => item.SetData(rows[index]));
        curIndex = -1;
        switchType.OnItemSelect = OnSelect;
        switchType.OnSelect(first, false);
    }

    public override void OnClose() { }

    static bool IsFuncOpen(EFunction func) => func switch
    {
        EFunction.PetLotteryShop => ABConfig.petLotteryABConfig.Open && LimitedTimeActivityManager.Instance.GetActivityOpenStatus(EFunction.PetLottery),
        EFunction.DiceShop => ABConfig.diceGameOpen.Open && DiceGameManager.Instance.IsOpen,
        _ => FunctionUnlockMgr.Instance.IsUnlock(func),
    };

    void OnSelect(int index, bool isDefault)
    {
        if (index == curIndex) return;
        curIndex = index;
        for (int i = 0; i < FUNC_LIST.Length; i++) goTitleList[i].SetActive(i == index);
        RefreshShow(FUNC_LIST[index]);
    }

    void RefreshShow(EFunction func)
    {
        goTop.Init(func switch
        {
            EFunction.PetLotteryShop => [MoneyType.PetEventPoints, MoneyType.PetSoul],
            EFunction.PVPShop => [MoneyType.Gold],
            _ => [MoneyType.Pearl],
        }, false);
        rows = [.. ShopManager.GetExchangeStores(func).OrderBy(static row => row.Sort).ThenBy(static row => row.Id)];
        goLoopScroll.Comp.TotalCount = rows.Count;
        goLoopScroll.Comp.Refill(0);
    }
}
