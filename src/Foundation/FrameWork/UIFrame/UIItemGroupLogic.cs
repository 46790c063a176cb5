using Engine.UI;

namespace FrameWork;

public abstract class UIItemGroupLogicBase : IListLogic
{
    public abstract void Destroy();

    /// <summary>Takes all items out of focus, because the view around them is given up.</summary>
    internal abstract void DropItems();
}

/// <summary>Puts an item view on every object that a group hands out.</summary>
public sealed class UIItemGroupLogic<T>(UIItemGroup comp) : UIItemGroupLogicBase where T : UIItemBase, new()
{
    readonly List<T> itemList = [];

    public UIItemGroup Comp { get; } = comp;
    public UIRect? RectTrans { get; } = comp.Owner.Rect;

    public T AddItem()
    {
        T item = new();
        item.__Create(Comp.AddItem());
        itemList.Add(item);
        item.SetActive(true);
        item.__FocusOn();
        return item;
    }

    public void RemoveItem(int index)
    {
        if (index >= itemList.Count) return;
        Comp.RemoveItem(index);
        itemList[index].Drop();
        itemList.RemoveAt(index);
    }

    public T? GetItem(int index) => index < itemList.Count ? itemList[index] : null;

    /// <summary>The live list itself: for reading.</summary>
    public List<T> GetAllItem() => itemList;

    public int GetItemCount() => itemList.Count;

    public void ClearAllItem()
    {
        DropItems();
        Comp.ClearAllItem();
    }

    public void Refresh()
    {
        foreach (T item in itemList) item.Refresh();
    }

    public void Update(float deltaTime)
    {
        foreach (T item in itemList) item.Update(deltaTime);
    }

    public void SetActive(bool isActive) => Comp.Owner.SetActive(isActive);

    public override void Destroy()
    {
        foreach (T item in itemList)
        {
            SceneObject? obj = item.ItemObj;
            item.__PreDestroy();
            obj?.SetActive(false);
        }
        itemList.Clear();
    }

    internal override void DropItems()
    {
        foreach (T item in itemList) item.Drop();
        itemList.Clear();
    }
}
