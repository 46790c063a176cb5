using Engine.Tweens;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>Something that the hero has brought home, where it lay in the bag.</summary>
public sealed class UIBattleResultPlacedItem : UIBattleBagMoneyItem
{
    public int Index { get; private set; }

    public void SetData(int itemId, Int2 pos, int index, GridLayout grid)
    {
        SetData(itemId, grid);
        Index = index;
        RectTrans.AnchoredPosition = BagGrid.Middle(grid, pos, config.Width, config.Height);
    }

    public void Hide() => Tween.Scale(uiObj!, 0, 0.3f);
}
