using Engine.UI.Lists;

namespace FrameWork;

/// <summary>Gives a recycled grid its item views. The screen takes one with <see cref="GetItem{T}"/> and fills it.</summary>
public sealed class UISuperGridLogic(GridView comp) : IListLogic
{
    readonly CellViews cells = new();

    public GridView Comp { get; } = comp;

    public void InitGridView(int itemTotalCount, Func<UISuperGridLogic, int, int, int, UIItemBase?> onGetItem) =>
        Comp.Init(itemTotalCount, (index, row, column) => onGetItem(this, index, row, column)?.ItemObj?.Get<ListCell>());

    public T GetItem<T>(string itemPrefabName) where T : UIItemBase, new() => cells.Put<T>(Comp.NewCell(itemPrefabName).Owner);

    public void Refresh() => cells.Refresh();
    public void Destroy() => cells.Destroy();
}
