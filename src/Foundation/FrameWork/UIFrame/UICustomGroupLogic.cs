namespace FrameWork;

/// <summary>Puts item views on the objects of a group with several patterns.</summary>
public sealed class UICustomGroupLogic(UICustomGroup comp) : IListLogic
{
    readonly List<UIItemBase> items = [];

    public UICustomGroup Comp { get; } = comp;

    /// <summary>The next item of a pattern; null when there is no such pattern.</summary>
    public T? AddItem<T>(string key) where T : UIItemBase, new()
    {
        if (Comp.AddItem(key) is not { } obj) return null;
        T item = new();
        item.__Create(obj);
        items.Add(item);
        item.__FocusOn();
        return item;
    }

    public void ClearAllItem()
    {
        DropItems();
        Comp.ClearAllItem();
    }

    public void SetActive(bool isActive) => Comp.Owner.SetActive(isActive);

    public void Destroy()
    {
        foreach (UIItemBase item in items)
        {
            SceneObject? obj = item.ItemObj;
            item.__PreDestroy();
            obj?.SetActive(false);
        }
        items.Clear();
    }

    internal void DropItems()
    {
        items.ForEach(item => item.Drop());
        items.Clear();
    }
}
