using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A slot with its six sockets and the piece that is worn there. Opened with the slot.</summary>
public sealed class UIEquipPart : UIPanelBase
{
    readonly List<UIStoneDetailSlot> stoneDetailSlots = [];
    Text txtName = null!;
    UIImageItem imgIcon = null!, imgQuality = null!;
    UIEquipItem equip_item = null!;
    EEquipPart part;

    public override string PrefabPath => "UIEquip/UIEquipPart";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.StoneDataChanged] = OnStoneDataChanged,
        [MessageConst.DressEquipDataChange] = OnEquipDataChange,
        [MessageConst.EquipDataChange] = OnEquipDataChange,
    };

    public override void Awake()
    {
        txtName = MComponent.GetComp<Text>("txtName")!;
        imgIcon = BindItem<UIImageItem>("imgIcon")!;
        imgQuality = BindItem<UIImageItem>("imgQuality")!;
        equip_item = BindItem<UIEquipItem>("equip_item")!;
        UIItemGroupLogic<UIStoneDetailSlot> slotsGroups = GenItemGroupLogic<UIStoneDetailSlot>("slotsGroups")!;
        stoneDetailSlots.Clear();
        for (int i = 0; i < Constants.STONE_SLOT_UNLOCK_PRICE.Length; i++)
        {
            UIStoneDetailSlot slot = slotsGroups.AddItem();
            slot.index = i;
            stoneDetailSlots.Add(slot);
        }
    }

    public override void OnOpen(object[] args)
    {
        part = (EEquipPart)args[0];
        txtName.Content = Utils.GetLanguage(Part.Get(part)!.Name!);
        imgIcon.SetImage(Part.Get(part)!.EquipIcon, false);
        imgQuality.SetImage(Quality.Get(EQuality.Quality3)!.ItemBg, false);
        RefreshPiece();
        RefreshSlots();
    }

    public override void OnClose() { }

    void RefreshPiece()
    {
        EquipData? worn = EquipManager.Instance.GetEquipDataByDressedPart(part);
        equip_item.SetActive(worn != null);
        if (worn != null) equip_item.SetData(worn, true, true);
    }

    void RefreshSlots()
    {
        foreach (UIStoneDetailSlot slot in stoneDetailSlots) slot.SetData(part, StoneManager.Instance.GetStone(part));
    }

    void OnStoneDataChanged(object[] args) => RefreshSlots();
    void OnEquipDataChange(object[] args) => RefreshPiece();
}
