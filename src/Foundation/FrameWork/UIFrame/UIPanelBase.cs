using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;

namespace FrameWork;

/// <summary>A screen or popup. <see cref="UIManager"/> opens and closes it.</summary>
public abstract class UIPanelBase : UIBase
{
    const int LowestNormal = 100;

    static int normalLayerSorting = LowestNormal;

    internal bool __isLoading;
    internal string __prefabFullPath = "";
    internal double __openedAt;

    /// <summary>Opened and not closed since.</summary>
    public bool __isOpen { get; internal set; }
    public bool isOpen => __isOpen;

    public SceneObject? PanelObj => uiObj;

    /// <summary>The template, below the folder of all screens.</summary>
    public abstract string PrefabPath { get; }
    public abstract EUIGroupType UIGroupType { get; }

    /// <summary>True: a closed panel is destroyed. False: it waits to be opened again.</summary>
    public virtual bool IsNoCache => true;

    /// <summary>False: opening this panel pauses the one below.</summary>
    public virtual bool NoPauseOther => false;

    /// <summary>True: the battle stands still until this panel has closed.</summary>
    public virtual bool HoldsBattle => false;

    /// <summary>False: it goes without a picture, for it means nothing without what lay below.</summary>
    public virtual bool LeavesPicture => true;

    /// <summary>The panel closes without the player, who may have turned away.</summary>
    public virtual bool EndsByItself => false;

    /// <summary>The panel holds a thing that isn't the player's any more, or sells one that is: the cloud has put others into his records. Then it closes.</summary>
    public virtual bool IsOutdated => false;

    public virtual int SortingOrder { get; internal set; } = 10000;

    public virtual void Update(float elapseSeconds) { }
    public abstract void OnOpen(object[] args);
    /// <summary>Somebody asked for the panel while it was open.</summary>
    public virtual void OnRefresh(object[] args) { }
    public abstract void OnClose();
    public virtual void OnPause() { }
    public virtual void OnResume() { }
    public virtual void Destroy() { }

    /// <summary>
    /// A key went down while this panel was on top. The template says which button it presses: <see cref="EnterKey"/>, <see cref="EscapeKey"/>,
    /// and <see cref="KeyCap"/> for all others.
    /// Where no main button shows, Enter closes as Escape does.
    /// </summary>
    /// <returns>False when it pressed nothing.</returns>
    public virtual bool OnKey(Key key)
    {
        if (key is not (Key.Enter or Key.Escape)) return Below<KeyCap>().Exists(cap => cap.press == key && cap.Press());
        List<EnterKey> main = key == Key.Enter ? Below<EnterKey>() : [];
        return main.Count > 0
            ? main.Exists(static mark => !mark.hasPrice && mark.Get<Button>()!.PressByKey())
            : Below<Button>().Exists(static button => Closes(button) && button.PressByKey());
    }

    /// <summary>What the tutorial points at.</summary>
    public virtual UIRect? GetGuideTarget(int param) => null;

    public void CloseSelfPanel() => UIMgr.ClosePanel(this, null);

    public override void SetGameObject(SceneObject obj)
    {
        base.SetGameObject(obj);
        obj.Get<ReferenceCollector>()!.ownerPanel = this;
    }

    internal static bool Closes(Button button) =>
        button.Get<EscapeKey>() != null || button.WiredClicks.Exists(static click => click.Method == nameof(ReferenceCollector.CloseSelfPanel));

    List<T> Below<T>() where T : class
    {
        List<T> found = [];
        PanelObj!.GetAllBelow(found);
        return found;
    }

    /// <summary>No ordinary screen is open: the next one is the lowest again.</summary>
    internal static void ForgetSorting() => normalLayerSorting = LowestNormal;

    internal void __PreOpen()
    {
        Canvas canvas = PanelObj!.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = UIGroupType switch
        {
            EUIGroupType.Bottom => 10,
            EUIGroupType.MainBottom => 30,
            EUIGroupType.Top or EUIGroupType.Guide => SortingOrder,
            _ => SortingOrder = normalLayerSorting++,
        };
        __RegisterMessage();
        foreach (UIItemBase item in ChildItems) item.__FocusOn();
    }

    internal void __ClosePanel()
    {
        foreach (UIItemBase item in ChildItems) item.__FocusOff();
        PanelObj?.SetActive(false);
        __isOpen = false;
        __UnRegisterMessage();
        __ClearAllTimer();
        MessageCenter.Broadcast(MessageConst.PanelClose, [GetType()]);
        OnClose();
        PanelObj?.Get<PlaySound>()?.PlayClose();
    }

    internal void __PlayOpenSound() => PanelObj?.Get<PlaySound>()?.PlayOpen();

    public override void __PreDestroy()
    {
        __isOpen = false;
        __UnRegisterMessage();
        PanelObj?.Destroy();
        base.__PreDestroy();
        Destroy();
        ReleasePrefabRef();
    }

    internal void ReleasePrefabRef()
    {
        if (__prefabFullPath == "") return;
        if (!__isLoading && ResourceManager.Instance.Exists()) ResourceManager.Instance.ReleaseAsset(__prefabFullPath);
        __prefabFullPath = "";
    }
}
