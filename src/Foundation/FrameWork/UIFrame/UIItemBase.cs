namespace FrameWork;

/// <summary>A widget, cell or other view inside a screen.</summary>
public abstract class UIItemBase : UIBase
{
    public SceneObject? ItemObj => uiObj;
    public bool activeSelf => uiObj is { IsOn: true };

    public void __Create(SceneObject obj)
    {
        SetGameObject(obj);
        __Awake();
    }

    /// <summary>The view is live from now on. May come twice in a row.</summary>
    public virtual void FocusOn() { }
    public virtual void FocusOff() { }
    public virtual void Destroy() { }
    public virtual void SetActive(bool isActive) => uiObj?.SetActive(isActive);
    public virtual void Update(float elapseSeconds) { }
    public virtual void Refresh() { }
    public virtual void SetRedShow() { }

    public void __FocusOn()
    {
        __RegisterMessage();
        FocusOn();
    }

    public void __FocusOff()
    {
        __UnRegisterMessage();
        __ClearAllTimer();
        FocusOff();
        foreach (UIItemBase item in ChildItems) item.__FocusOff();
    }

    /// <summary>A group gives this view up and will put another one on its object: nothing of it may stay behind.</summary>
    internal void Drop()
    {
        __FocusOff();
        UnbindBelow(this);
    }

    public override void __PreDestroy()
    {
        __FocusOff();
        base.__PreDestroy();
        Destroy();
    }

    static void UnbindBelow(UIItemBase item)
    {
        item.UnbindAllRed();
        item.DropLogicItems();
        foreach (UIItemBase child in item.ChildItems) UnbindBelow(child);
    }
}
