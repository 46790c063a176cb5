using ConfigData;

namespace GamePlay.Panel;

/// <summary>The offers of the day, the week and the month.</summary>
public sealed class UIStorePackContent : UIStoreContent
{
    [Child] UISwitch packSwitch = null!;
    [Child] UISuperGridLogic packView = null!;
    [Child] SceneObject goWeekly = null!, goMonth = null!;
    [Child] MButton btnPack = null!;
    List<EveryPeriodStore.Data> everyPeriodDatas = [];
    EEveryPeriodType type;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.EveryPeriodStoreChanged] = OnStoreChanged };

    public override void Awake()
    {
        goWeekly.SetActive(FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreEveryWeek));
        goMonth.SetActive(FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreEveryMonth));
        BindClick(btnPack, () => OpenPanel<UIPack>());
    }

    public override void Refresh()
    {
        base.Refresh();
        packSwitch.OnSelect((int)EEveryPeriodType.EveryDay, false);
    }

    public override void Renew() => OnStoreChanged(MessageCenter.NoArgs);

    protected override void Init()
    {
        packSwitch.OnItemSelect = (id, _) =>
        {
            type = (EEveryPeriodType)id;
            RefreshShow();
            if (everyPeriodDatas.Count > 0) packView.Comp.MoveTo(0);
        };
        packView.InitGridView(0, (grid, index, _, _) =>
        {
            UIPackItem cell = grid.GetItem<UIPackItem>("UIPackItem");
            cell.Show(everyPeriodDatas[index]);
            return cell;
        });
    }

    void RefreshShow()
    {
        everyPeriodDatas = UIPack.GetPeriodDatas(type);
        packView.Comp.SetCount(everyPeriodDatas.Count, false);
        packView.Comp.RefreshCells();
    }

    /// <summary>All offers keep their places: the next one must not come to lie under the finger.</summary>
    void OnStoreChanged(object[] args)
    {
        if (isInited) packView.Comp.RefreshCells();
    }
}
