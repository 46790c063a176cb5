using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One of the hero's six slots: its level, its picture and its sockets.</summary>
public sealed class UIEquipGroup : UIItemBase
{
    const int SlotCount = 6;

    public EEquipPart part;
    public readonly List<UIStoneSlot> slots = [];

    [Child] Text txtLv = null!;
    [Child] UIImageItem imgIcon = null!, imgQuality = null!, imgMark = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UIEquipPartLvUp] = OnPartLvUp };

    public override void Awake()
    {
        MComponent.GetComp<MButton>("btnSelf", () => OpenPanel<UIEquipPart>(part));
        SceneObject effects = MComponent.GetObj<SceneObject>("Effs")!;
        for (int i = 0; i < SlotCount; i++)
        {
            UIStoneSlot slot = BindItem<UIStoneSlot>($"slot{i}")!;
            slot.index = i;
            slot.go_eff = [.. effects.Children[i].Children];
            slots.Add(slot);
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
