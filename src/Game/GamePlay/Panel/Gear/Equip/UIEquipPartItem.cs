using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A slot with its level.</summary>
public sealed class UIEquipPartItem : UIItemBase
{
    [Child] UISwitchItem swItem = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtLv = null!;
    [Child] SceneObject? goRed = null, goLevelUpEff = null;
    EEquipPart part;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIEquipPartLvUp] = OnPartLvUp,
        [MessageConst.MoneyChanged] = OnMoneyChanged,
    };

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
