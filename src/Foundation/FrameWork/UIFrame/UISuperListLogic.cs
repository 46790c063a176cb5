using Engine.UI.Lists;

namespace FrameWork;

/// <summary>Gives a recycled list its item views, as <see cref="UISuperGridLogic"/> does for a grid.</summary>
public sealed class UISuperListLogic(ListView comp) : IListLogic
{
    readonly CellViews cells = new();

    public ListView Comp { get; } = comp;

    public void InitListView(int itemTotalCount, Func<UISuperListLogic, int, UIItemBase?> onGetItem) =>
        Comp.Init(itemTotalCount, index => onGetItem(this, index)?.ItemObj?.Get<ListCell>());

    public T GetItem<T>(string itemPrefabName) where T : UIItemBase, new() => cells.Put<T>(Comp.NewCell(itemPrefabName).Owner);

    public void Refresh() => cells.Refresh();
    public void Destroy() => cells.Destroy();
}
