/*
 * Builds the sockets of an equipment part once and refills them whenever the part, the stones or
 * the language change.
 */
namespace GamePlay.Panel;

/// <summary>The sockets of a slot, one below the other.</summary>
public sealed class UIStoneSlotList : UIItemBase
{
    readonly List<UIStoneDetailSlot> stoneDetailSlots = [];
    [Child] UIItemGroupLogic<UIStoneDetailSlot> slotsGroups = null!;
    EEquipPart part;

    protected override Dictionary<int, GlobalReceiver> MessageDic =>
        new() { [MessageConst.StoneDataChanged] = OnStoneDataChanged, [MessageConst.ChangeLanguage] = OnStoneDataChanged };

    public override void Awake()
    {
        // One socket is made for each entry in the price table. Each gets its index here, before
        // SetPart first calls SetData on it.
        for (int i = 0; i < Constants.STONE_SLOT_UNLOCK_PRICE.Length; i++)
        {
            UIStoneDetailSlot slot = slotsGroups.AddItem();
            slot.index = i;
            stoneDetailSlots.Add(slot);
        }
    }

    public void SetPart(EEquipPart part)
    {
        // Kept so that a message, which doesn't say which part is shown, can refill the same one.
        this.part = part;
        foreach (UIStoneDetailSlot slot in stoneDetailSlots) slot.SetData(part);
    }

    void OnStoneDataChanged(object[] args) => SetPart(part);
}
