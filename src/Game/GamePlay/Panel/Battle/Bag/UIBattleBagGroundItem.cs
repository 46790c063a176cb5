namespace GamePlay.Panel;

/// <summary>Something on the ground that would go into the bag.</summary>
public sealed class UIBattleBagGroundItem : UIBattleBagMoneyItem
{
    UIBattleBagPanel panel = null!;
    UIBattleBagGroundRoot root = null!;

    public float Width => imgBG.RectTrans.Width;

    public void SetData(int itemId, UIBattleBagPanel panel, UIBattleBagGroundRoot root)
    {
        (this.panel, this.root) = (panel, root);
        SetData(itemId, panel.goGridLayout);
    }

    public override void OnBeginDrag(Vector2 screenPos)
    {
        if (panel.OnBeginDrag(screenPos, this)) root.OnItemOut(this);
    }

    public override void OnDrag(Vector2 screenPos) => panel.OnDrag(screenPos, this);
    public override void OnEndDrag(Vector2 screenPos) => panel.OnEndDrag(this);
}
