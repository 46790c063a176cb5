using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>What is in the bag.</summary>
public sealed class UIBattleBagPlacedRoot : UIItemBase
{
    UIItemGroupLogic<UIBattleBagPlacedItem> goGroup = null!;
    UIBattleBagPanel panel = null!;
    PlayerBagState bag = null!;

    public override void Awake() => goGroup = GenItemGroupLogic<UIBattleBagPlacedItem>(uiObj!.Get<UIItemGroup>()!);

    public void Init(UIBattleBagPanel panel, PlayerBagState bag)
    {
        (this.panel, this.bag) = (panel, bag);
        Refresh();
    }

    public override void Refresh()
    {
        goGroup.ClearAllItem();
        foreach ((Int2 pos, int itemId) in bag.placedList) goGroup.AddItem().SetData(itemId, pos, panel);
    }

    /// <summary>The thing whose upper left cell is this one.</summary>
    public UIBattleBagPlacedItem? GetItem(Int2 mainPos) => goGroup.GetAllItem().Find(item => item.MainPos.Equals(mainPos));
}
