using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A slot with its level.</summary>
public sealed class UIEquipPartItem : UIItemBase
{
    UISwitchItem swItem = null!;
    UIImageItem imgIcon = null!;
    Text txtLv = null!;
    SceneObject? goRed, goLevelUpEff;
    EEquipPart part;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIEquipPartLvUp] = OnPartLvUp,
        [MessageConst.MoneyChanged] = OnMoneyChanged,
    };

    public override void Awake()
    {
        swItem = MComponent.GetComp<UISwitchItem>("swItem")!;
        imgIcon = BindItem<UIImageItem>("imgIcon")!;
        txtLv = MComponent.GetComp<Text>("txtLv")!;
        goRed = MComponent.GetObj<SceneObject>("goRed");
        goLevelUpEff = MComponent.GetObj<SceneObject>("goLevelUpEff");
    }

    public void SetPart(EEquipPart part)
    {
        this.part = part;
        swItem.id = (int)part;
        Refresh();
    }

    public override void Refresh()
    {
        Utils.SetLang(txtLv, "UIFacilityItemScript1", $"{EquipManager.Instance.GetPartLv(part)}");
        imgIcon.SetImage(Part.Get(part)!.EquipIcon, false);
        goRed?.SetActive(EquipManager.Instance.CheckPartLvUp(part));
    }

    void OnPartLvUp(object[] args)
    {
        if (args is [EEquipPart risen, ..] && risen == part) goLevelUpEff?.Restart();
        Refresh();
    }

    void OnMoneyChanged(object[] args) => Refresh();
}
