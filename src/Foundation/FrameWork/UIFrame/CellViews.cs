namespace FrameWork;

/// <summary>The item views on the cells of a recycled view, one for each cell object.</summary>
sealed class CellViews
{
    readonly Dictionary<SceneObject, UIItemBase> bindDic = [];

    public IEnumerable<UIItemBase> Views => bindDic.Values;

    /// <summary>A new view for a cell; the one that was on it ends.</summary>
    public T Put<T>(SceneObject cell) where T : UIItemBase, new()
    {
        if (bindDic.TryGetValue(cell, out UIItemBase? old)) old.__PreDestroy();
        T item = new();
        item.__Create(cell);
        item.__FocusOn();
        bindDic[cell] = item;
        return item;
    }

    public void Refresh()
    {
        foreach (UIItemBase item in bindDic.Values) item.Refresh();
    }

    public void Destroy()
    {
        foreach (UIItemBase item in bindDic.Values) item.__PreDestroy();
        bindDic.Clear();
    }
}
