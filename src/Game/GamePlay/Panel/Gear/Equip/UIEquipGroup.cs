using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One of the hero's six slots: its level, its picture and its sockets.</summary>
public sealed class UIEquipGroup : UIItemBase
{
    public EEquipPart part;
    [Child("slot0", "slot1", "slot2", "slot3", "slot4", "slot5")] public UIStoneSlot[] slots = [];
    [Child] Text txtLv = null!;
    [Child] UIImageItem imgIcon = null!, imgQuality = null!, imgMark = null!;
    [Child] MButton btnSelf = null!;
    [Child] SceneObject Effs = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UIEquipPartLvUp] = OnPartLvUp };

    public override void Awake()
    {
        BindClick(btnSelf, () => OpenPanel<UIEquipPart>(part));
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].index = i;
            slots[i].go_eff = [.. Effs.Children[i].Children];
        }
    }

    public void SetData(EEquipPart part)
    {
        this.part = part;
        Utils.SetLang(txtLv, "UIFacilityItemScript1", $"{EquipManager.Instance.GetPartLv(part)}");
        EquipData? worn = EquipManager.Instance.GetEquipDataByDressedPart(part);
        imgIcon.SetImage(worn?.Config!.Icon ?? Part.Get(part)!.EquipIcon, false);
        imgQuality.SetImage(worn == null ? Quality.Get(EQuality.Quality3)!.EquipGroupBg : Quality.Get(worn.quality)!.ItemBg, false);
        // The level hides the mark of the frame.
        imgMark.SetImage(worn == null ? null : Quality.Get(worn.quality)!.EquipQualityCornerBg, true);
    }

    public void OnUpdate()
    {
        foreach (UIStoneSlot slot in slots) slot.OnUpdate(part);
    }

    void OnPartLvUp(object[] args) => SetData(part);
}
