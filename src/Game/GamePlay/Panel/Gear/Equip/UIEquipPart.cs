using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A slot with its six sockets and the piece that is worn there. Opened with the slot.</summary>
public sealed class UIEquipPart : UIPanelBase
{
    [Child] Text txtName = null!, txtSlotLv = null!, txtItemLv = null!;
    [Child] UIImageItem imgIcon = null!, imgQuality = null!;
    [Child] UIEquipItem equip_item = null!;
    [Child] UIStoneSlotList sockets = null!;
    EEquipPart part;

    public override string PrefabPath => "UIEquip/UIEquipPart";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.DressEquipDataChange] = OnEquipDataChange,
        [MessageConst.EquipDataChange] = OnEquipDataChange,
        [MessageConst.ChangeLanguage] = _ => Refresh(),
    };

    public override void OnOpen(object[] args)
    {
        part = (EEquipPart)args[0];
        txtName.Content = Utils.GetLanguage(Part.Get(part)!.Name!);
        imgIcon.SetImage(Part.Get(part)!.EquipIcon, false);
        imgQuality.SetImage(Quality.Get(EQuality.Quality3)!.ItemBg, false);
        Refresh();
        sockets.SetPart(part);
    }

    public override void OnClose() { }

    void Refresh()
    {
        Utils.SetLang(txtSlotLv, "UIEquipPart1", $"{EquipManager.Instance.GetPartLv(part)}");
        RefreshPiece();
    }

    void RefreshPiece()
    {
        EquipData? worn = EquipManager.Instance.GetEquipDataByDressedPart(part);
        equip_item.SetActive(worn != null);
        txtItemLv.Owner.SetActive(worn != null);
        if (worn == null) return;
        equip_item.SetData(worn, openDetail: true, openTools: true);
        Utils.SetLang(txtItemLv, "UIEquipPart2", $"{worn.level}");
    }

    void OnEquipDataChange(object[] args) => RefreshPiece();
}
