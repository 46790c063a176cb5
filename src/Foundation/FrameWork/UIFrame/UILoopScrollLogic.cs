using Engine.UI.Lists;

namespace FrameWork;

public abstract class UILoopScrollLogicBase : IListLogic
{
    public abstract void Destroy();
}

/// <summary>Puts an item view on every cell of an endless list, a fresh one at each filling.</summary>
public sealed class UILoopScrollLogic<T> : UILoopScrollLogicBase where T : UIItemBase, new()
{
    readonly CellViews cells = new();
    Action<T, int>? onLoadCellFunc;

    public UILoopScrollLogic(LoopList comp)
    {
        Comp = comp;
        comp.Fill = RefreshCellItem;
    }

    public LoopList Comp { get; }

    public void SetLoadCellFunc(Action<T, int> func) => onLoadCellFunc = func;

    public T? GetItem(Func<T, bool> matchFunc) => cells.Views.OfType<T>().FirstOrDefault(matchFunc);

    public void Refresh() => cells.Refresh();

    public void RefreshRedDot()
    {
        foreach (UIItemBase item in cells.Views) item.SetRedShow();
    }

    public void SetActive(bool isActive) => Comp.Owner.SetActive(isActive);

    public override void Destroy()
    {
        onLoadCellFunc = null;
        cells.Destroy();
    }

    void RefreshCellItem(SceneObject go, int index)
    {
        go.SetActive(true);
        T item = cells.Put<T>(go);
        onLoadCellFunc?.Invoke(item, index);
    }
}
