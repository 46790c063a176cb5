using Engine.UI;

namespace GamePlay.Panel;

// The pieces that the hero doesn't wear, and what stands in for them in a merge.
public sealed partial class UIEquip
{
    [Child] UISwitch uiEquipSwitch = null!;
    [Child] SceneObject go_equip = null!, go_stone = null!, go_noEquip = null!, goItemsRed = null!;
    [Child] UISuperGridLogic equipList = null!;
    [Child] Text txt_sort = null!;
    [Child] UIItemGroupLogic<UIMoneyItem> groupOneKeyCost = null!;
    [Child] MButton btn_sort = null!, btn_equipMerge = null!, btn_oneKey = null!;
    List<EquipData> equips = [];
    List<MoneyData> materials = [];

    static EquipManager Equips => EquipManager.Instance;

    void FindItemParts()
    {
        BindClick(btn_oneKey, OnEquipOneKeyUpgrade);
        BindClick(btn_sort, OnEquipSortByQuality);
        BindClick(btn_equipMerge, OnEquipMergeBtnClick);
    }

    void ShowItems(EquipSwitch tab)
    {
        equipList.InitGridView(0, GetItemCell);
        uiEquipSwitch.OnItemSelect = OnTabSelect;
        uiEquipSwitch.OnSelect((int)tab, true);
        RefreshEquipSort();
    }

    void OnTabSelect(int id, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_switch");
        go_equip.SetActive(id == (int)EquipSwitch.Equip);
        go_stone.SetActive(id == (int)EquipSwitch.Stone);
        if (id == (int)EquipSwitch.Equip) equipList.Grow();
        ShowPlans();
    }

    UIItemBase GetItemCell(UISuperGridLogic grid, int index, int row, int column)
    {
        if (index >= equips.Count)
        {
            UICommonItem material = grid.GetItem<UICommonItem>("MaterialItem");
            material.Show(materials[index - equips.Count]);
            return material;
        }
        UIEquipItem cell = grid.GetItem<UIEquipItem>("EquipItem");
        cell.SetData(equips[index], openDetail: true, openTools: true);
        cell.CheckDressRedDot();
        return cell;
    }

    void RefreshEquipList()
    {
        SortType sort = (SortType)Equips.EquipSort;
        equips = EquipManager.SortEquips(Equips.GetUndressedEquipDatas(), sort, false);
        materials = EquipManager.SortMaterial(EquipManager.GetEquipMaterialDatas().FindAll(static material => material.num > 0), sort);
        equipList.Comp.SetCount(equips.Count + materials.Count, false);
        equipList.Comp.RefreshCells();
        go_noEquip.SetActive(equips.Count + materials.Count == 0);
        goItemsRed.SetActive(equips.Exists(DataExtensions.IsWorthWearing));
        RefreshOneKey();
    }

    /// <summary>Shows the price of raising all that the hero wears, which may be all that the player has saved.</summary>
    void RefreshOneKey()
    {
        List<MoneyData> price = EquipManager.GetRaiseCost(Equips.GetDressedEquipDatas());
        btn_oneKey.UpdateGray(price.Count == 0);
        UIMoneyItem.Show(groupOneKeyCost, price);
    }

    void RefreshEquipSort()
    {
        RefreshEquipList();
        Utils.SetLang(txt_sort, (SortType)Equips.EquipSort switch { SortType.Level => "UIEquipScript2", SortType.Part => "UIEquipScript3", _ => "UIEquipScript1" });
        equipList.Grow();
    }

    void OnEquipSortByQuality()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        Equips.EquipSort = (Equips.EquipSort + 1) % Enum.GetValues<SortType>().Length;
        RefreshEquipSort();
    }

    void OnEquipMergeBtnClick()
    {
        AudioMgr.Instance.PlaySound("ui_switch");
        OpenPanel<UIEquipMerge>();
    }

    void OnEquipOneKeyUpgrade()
    {
        if (EquipManager.RaisePieces(Equips.GetDressedEquipDatas()))
        {
            AudioMgr.Instance.PlaySound("ui_levleFac");
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.GetLanguage(Equips.GetDressedEquipDatas().Exists(static equip => equip.CheckTier()) ? "UIEquipScript11" : "UIEquipScript13"));
    }

    /// <summary>What a piece gave back lies in the list, too.</summary>
    void OnEquipSplit(object[] args) => RefreshEquipSort();

    void OnEquipDataChange(object[] args)
    {
        RefreshDressedEquip();
        RefreshEquipList();
    }
}
