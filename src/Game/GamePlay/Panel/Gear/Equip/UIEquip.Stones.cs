using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

// The stones that lie about: filter, order, sets and merging.
public sealed partial class UIEquip
{
    [Child("plan0", "plan1", "plan2", "plan3")] UIPlanItem[] plans = [];
    [Child] UIItemGroupLogic<UIPartSelectItem> partSelectItemLogic = null!;
    [Child] UISuperGridLogic stoneGridList = null!;
    [Child] Text txt_stoneSort = null!, txt_filter = null!, txt_filter1 = null!;
    [Child] SceneObject go_select = null!, go_noStone = null!, goStonesRed = null!;
    [Child] MButton btn_quickMerge = null!, btn_stoneSort = null!, btn_filter = null!, btn_gray = null!;
    List<StoneData> stones = [];
    EEquipPart stoneFilter;

    static StoneManager Stones => StoneManager.Instance;

    void FindStoneParts()
    {
        BindClick(btn_quickMerge, OnStoneMergeBtnClick);
        BindClick(btn_stoneSort, OnStoneSortByQuality);
        BindClick(btn_filter, OnClickFilter);
        BindClick(btn_gray, () => go_select.SetActive(false));
        for (int i = 0; i < plans.Length; i++) plans[i].index = i + 1;
        for (EEquipPart part = EEquipPart.All; part <= EEquipPart.Shoes; part++) partSelectItemLogic.AddItem().SetPart(part, OnPartSelect);
        go_select.SetActive(false);
    }

    void ShowStones()
    {
        foreach (UIPlanItem plan in plans) plan.Init(OnPlanClick);
        stoneFilter = EEquipPart.All;
        RefreshStoneFilter();
        stoneGridList.InitGridView(0, GetStoneCell);
        RefreshStoneSort();
    }

    /// <summary>Needed whenever the tabs of the sets come into sight: by themselves all would stand open.</summary>
    void ShowPlans()
    {
        foreach (UIPlanItem plan in plans)
        {
            if (plan.index == Stones.StonePlan) plan.Opened();
            else plan.Closed();
        }
    }

    UIStoneItem GetStoneCell(UISuperGridLogic grid, int index, int row, int column)
    {
        UIStoneItem cell = grid.GetItem<UIStoneItem>("StoneItem");
        cell.SetData(stones[index], showDetail: true, isOwn: true);
        cell.CheckUpRedDot();
        return cell;
    }

    void RefreshStoneList()
    {
        stones = StoneManager.SortStones(StoneManager.FilterStones(Stones.GetUndressedStoneDatas(), stoneFilter), Stones.StoneSort);
        stoneGridList.Comp.SetCount(stones.Count, false);
        stoneGridList.Comp.RefreshCells();
        go_noStone.SetActive(stones.Count == 0);
        goStonesRed.SetActive(Stones.HasStoneCanUpRed() || Stones.GetMergeStoneDataList().Count > 0);
    }

    void RefreshStoneSort()
    {
        RefreshStoneList();
        Utils.SetLang(txt_stoneSort, Stones.StoneSort == (int)StoneSortType.Quality ? "UIEquipScript1" : "UIEquipScript3");
    }

    void RefreshStoneFilter()
    {
        Utils.SetLang(txt_filter, Part.Get(stoneFilter)!.Name!);
        Utils.SetLang(txt_filter1, Part.Get(stoneFilter)!.Name!);
    }

    void OnStoneSortByQuality()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        Stones.StoneSort = (Stones.StoneSort + 1) % Enum.GetValues<StoneSortType>().Length;
        RefreshStoneSort();
    }

    void OnClickFilter()
    {
        foreach (UIPartSelectItem item in partSelectItemLogic.GetAllItem()) item.Select(stoneFilter);
        go_select.SetActive(true);
    }

    void OnPartSelect(EEquipPart part)
    {
        go_select.SetActive(false);
        stoneFilter = part;
        RefreshStoneList();
        RefreshStoneFilter();
        DLog.Log($"{part} is select");
    }

    void OnPlanClick(int id)
    {
        if (id == Stones.StonePlan) return;
        AudioMgr.Instance.PlaySound("ui_switch2");
        Stones.StonePlan = id;
        // The player may only have wanted to look.
        UITopTip.Show($"{Utils.FormatLanguage("UIPlanItemScript1", id)} · {Utils.GetLanguage("UIProfile5")}");
        RefreshDressedStone();
        RefreshStoneList();
        foreach (UIPlanItem plan in plans)
        {
            if (plan.index == id) plan.Open();
            else if (plan.isOpen) plan.Close();
        }
    }

    void OnStoneMergeBtnClick()
    {
        if (Stones.GetMergeStoneDataList().Count > 0)
        {
            OpenPanel<UIStoneMerge>();
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Stones.AreMergesInOtherSets()
            ? Utils.GetLanguage("recastDesc1")
            : Utils.FormatLanguage("UIEquipScript10", Constants.STONE_QUALITY_MERGE_COUNT.Values.Min()));
    }
}
