using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The levels of the six slots, which gold raises.</summary>
public sealed class UIEquipPartLevelUp : UIPanelBase
{
    [Child] UIEquipPartItem partItem = null!;
    [Child] Text txtLv1 = null!, txtLv2 = null!, txtPart = null!, txtQuickLvUp = null!;
    [Child] UIItemGroupLogic<UIPartLvUpPropItem> groupProps = null!;
    [Child] UIItemGroupLogic<UIMoneyItem> groupCost = null!, groupQuickCost = null!;
    [Child] UIItemGroupLogic<UIEquipPartItem> groupPart = null!;
    [Child("groupPart")] UISwitch swPart = null!;
    [Child] UITop goTop = null!;
    [Child] MButton btnLvUp = null!, btnQuickLvUp = null!;
    EEquipPart currentPart;

    static EquipManager Parts => EquipManager.Instance;

    public override string PrefabPath => "EquipPartLevelUp/UIEquipPartLevelUp";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIEquipPartLvUp] = OnPartLvUp,
        [MessageConst.ChangeLanguage] = OnPartLvUp,
        [MessageConst.MoneyChanged] = OnPartLvUp,
    };

    public override void Awake()
    {
        BindClick(btnLvUp, OnBtnLvUpClick);
        BindClick(btnQuickLvUp, Parts.QuickLvUp);
        goTop.Init([MoneyType.Gem, MoneyType.Gold]);
        foreach (EEquipPart part in EquipManager.PartList) groupPart.AddItem().SetPart(part);
        swPart.OnItemSelect = OnPartSelect;
        swPart.OnSelect((int)EEquipPart.Helmet, false);
    }

    public override void OnOpen(object[] args) { }
    public override void OnClose() { }

    void OnPartSelect(int part, bool isDefault)
    {
        AudioMgr.Instance.PlaySound("ui_select");
        currentPart = (EEquipPart)part;
        RefreshPart();
    }

    void RefreshPart()
    {
        int lv = Parts.GetPartLv(currentPart);
        bool isMax = Parts.PartLvMax(currentPart);
        partItem.SetPart(currentPart);
        txtPart.Content = Utils.GetLanguage(Part.Get(currentPart)!.Name!);
        txtLv1.Content = Utils.FormatLanguage("UIFacilityItemScript1", lv);
        txtLv2.Content = isMax ? Utils.GetLanguage("UIFacilityItemScript2") : Utils.FormatLanguage("UIFacilityItemScript1", lv + 1);
        groupProps.ClearAllItem();
        if (!isMax) groupProps.AddItem().SetData(currentPart);
        UIMoneyItem.Show(groupCost, Parts.GetEquipPartLvUpCost(currentPart));
        btnLvUp.Owner.SetActive(!isMax);
        btnLvUp.UpdateGray(!Parts.CheckPartLvUp(currentPart));
        // All levels together may take all that he has saved, and nothing gives it back.
        List<MoneyData> price = Parts.GetQuickLvUpCost();
        btnQuickLvUp.Owner.SetActive(price.Count > 0);
        UIMoneyItem.Show(groupQuickCost, price);
        // It may be a single one, and then cost less than the next level of the chosen part.
        txtQuickLvUp.Content = $"{Utils.GetLanguage("UIEquip3")} x{Parts.CountQuickLvUp()}";
    }

    void OnBtnLvUpClick()
    {
        if (Parts.CheckPartLvUp(currentPart))
        {
            AudioMgr.Instance.PlaySound("ui_levleFac");
            Parts.PartLvUp(currentPart, true);
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.GetLanguage(Parts.PartLvMax(currentPart) ? "UIEquipPartLevelUpScript1" : "UIEquipPartLevelUpScript2"));
    }

    void OnPartLvUp(object[] args) => RefreshPart();
}
