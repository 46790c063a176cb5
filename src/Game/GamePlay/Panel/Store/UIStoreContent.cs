namespace GamePlay.Panel;

/// <summary>What a tab of the store shows. Its shelves are filled when the tab is first chosen.</summary>
public abstract class UIStoreContent : UIItemBase
{
    protected bool isInited { get; private set; }

    public override void Refresh()
    {
        if (!isInited) Init();
        isInited = true;
    }

    /// <summary>Shows the shelf anew: its texts may be in another language now.</summary>
    public virtual void Renew()
    {
        isInited = false;
        if (activeSelf) Refresh();
    }

    protected abstract void Init();
}

/// <summary>A shelf of the store with its title.</summary>
public abstract class UIStoreRoot : UIItemBase
{
    [Child] public SceneObject goTitle { get; private set; } = null!;
}
