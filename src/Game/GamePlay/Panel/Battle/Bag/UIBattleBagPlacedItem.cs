namespace GamePlay.Panel;

/// <summary>Something in the bag.</summary>
public sealed class UIBattleBagPlacedItem : UIBattleBagMoneyItem
{
    UIBattleBagPanel panel = null!;

    /// <summary>The thing's upper left cell.</summary>
    public Int2 MainPos { get; private set; }

    public void SetData(int itemId, Int2 pos, UIBattleBagPanel panel)
    {
        this.panel = panel;
        MainPos = pos;
        SetData(itemId, panel.goGridLayout);
        RectTrans.AnchoredPosition = BagGrid.Middle(panel.goGridLayout, pos, config.Width, config.Height);
    }

    public override void OnBeginDrag(Vector2 screenPos) => panel.OnBeginDrag(screenPos, this);
    public override void OnDrag(Vector2 screenPos) => panel.OnDrag(screenPos, this);
    public override void OnEndDrag(Vector2 screenPos) => panel.OnEndDrag(this);
}
