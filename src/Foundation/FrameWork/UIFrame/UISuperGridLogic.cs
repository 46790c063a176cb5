using Engine.Tweens;
using Engine.UI.Lists;

namespace FrameWork;

/// <summary>Gives a recycled grid its item views. The screen takes one with <see cref="GetItem{T}"/> and fills it.</summary>
public sealed class UISuperGridLogic(GridView comp) : IListLogic
{
    const float GrowTime = 0.2f, GrowPause = 0.03f;

    readonly CellViews cells = new();

    public GridView Comp { get; } = comp;

    public void InitGridView(int itemTotalCount, Func<UISuperGridLogic, int, int, int, UIItemBase?> onGetItem) =>
        Comp.Init(itemTotalCount, (index, row, column) => onGetItem(this, index, row, column)?.ItemObj?.Get<ListCell>());

    public T GetItem<T>(string itemPrefabName) where T : UIItemBase, new() => cells.Put<T>(Comp.NewCell(itemPrefabName).Owner);

    /// <summary>Lets the cells in sight come in one after the other.</summary>
    public void Grow()
    {
        int shown = 0;
        for (int index = 0; index < Comp.Count; index++)
        {
            if (Comp.ShownCell(index)?.Owner is not { } cell) continue;
            Tween.Kill(cell);
            cell.LocalScale = Vector2.Zero;
            Tween.Scale(cell, 1, GrowTime).Delay(++shown * GrowPause);
        }
    }

    public void Refresh() => cells.Refresh();
    public void Destroy() => cells.Destroy();
}
