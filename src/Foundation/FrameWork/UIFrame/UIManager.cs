using Engine.Templates;
using Engine.UI.Events;

namespace FrameWork;

/// <summary>
/// Opens and closes the screens, one of each class. A panel is told by its exact class. Opening one pauses the panel below,
/// closing it resumes that panel; panels with <see cref="UIPanelBase.NoPauseOther"/> stand aside from this.
/// </summary>
public sealed partial class UIManager : SingletonObject<UIManager>
{
    const int MaxCachePanelCount = 6;
    const string PrefabRoot = "Assets/Bundles/Prefabs/UI/";
    const string PrefabExtension = ".prefab";

    /// <summary>A panel opens.</summary>
    public static event Action<UIPanelBase>? Opening;

    /// <summary>A panel has closed.</summary>
    public static event Action<UIPanelBase>? Closed;

    readonly List<UIPanelBase> cachePanelList = [];
    readonly List<UIPanelBase> openPanelList = [];
    readonly List<UIPanelBase> updating = [];
    readonly HashSet<Type> loadingTypes = [];
    bool isInit;

    /// <summary>A screen is on its way. Until it is there, neither taps nor keys press anything.</summary>
    public bool IsOpening => loadingTypes.Count > 0;

    public void Init() => isInit = true;

    public override void Destroy()
    {
        isInit = false;
        CloseAllPanel();
        base.Destroy();
    }

    public void OpenPanel<T>(params object[] args) where T : UIPanelBase, new() => __OpenPanel<T>(false, args);

    /// <summary>Opens within the call; null when the panel is still loading for somebody else.</summary>
    public T? OpenPanelSync<T>(params object[] args) where T : UIPanelBase, new() => (T?)__OpenPanel<T>(true, args);

    /// <summary>Loads a panel ahead of its first opening.</summary>
    public void PreLoadPanel<T>(Action? callback = null) where T : UIPanelBase, new()
    {
        if (FindOpen(typeof(T)) != null || cachePanelList.Exists(panel => panel.GetType() == typeof(T))) return;
        UIPanelBase panel = new T { __isLoading = true };
        cachePanelList.Add(panel);
        LoadPrefab(panel, false, () =>
        {
            panel.PanelObj!.SetActive(false);
            panel.__isLoading = false;
            DLog.LogFormat("PreLoadPanel: {0}Success", typeof(T).Name);
            callback?.Invoke();
        }, () => cachePanelList.Remove(panel));
    }

    public void ClosePanel<T>() where T : UIPanelBase => ClosePanel(typeof(T));

    public void ClosePanel(Type panelType) => ClosePanel(null, panelType);

    /// <summary>Closes this very panel, or the topmost one of a class.</summary>
    public void ClosePanel(UIPanelBase? panelCls, Type? panelType)
    {
        int index = openPanelList.FindLastIndex(panel => panelCls != null ? panel == panelCls : panel.GetType() == panelType);
        if (index < 0) return;
        UIPanelBase closed = openPanelList[index];
        if (FindFront() == closed) PointerEvents.HoldClicks();
        bool wasOnTop = openPanelList.FindIndex(index + 1, panel => !panel.NoPauseOther) < 0;
        openPanelList.RemoveAt(index);
        Close(closed);
        if (wasOnTop && !closed.NoPauseOther)
        {
            lastClosedAt = Time.Elapsed;
            TopPausingPanel()?.OnResume();
        }
        if (closed.IsNoCache)
        {
            closed.__PreDestroy();
            return;
        }
        cachePanelList.Add(closed);
        if (cachePanelList.Count <= MaxCachePanelCount) return;
        UIPanelBase oldest = cachePanelList[0];
        cachePanelList.RemoveAt(0);
        oldest.__PreDestroy();
    }

    /// <summary>To be called whenever the player's records may hold other things.</summary>
    public void CloseOutdated()
    {
        foreach (UIPanelBase panel in openPanelList.FindAll(static panel => panel.IsOutdated)) ClosePanel(panel, null);
    }

    public void CloseAllPanel()
    {
        // A close hook may open a panel: it belongs to the new list and stays.
        UIPanelBase[] panels = [.. openPanelList];
        openPanelList.Clear();
        foreach (UIPanelBase panel in panels)
        {
            Close(panel);
            panel.__PreDestroy();
        }
        ClearCachePanel();
    }

    public void ClearCachePanel()
    {
        DLog.Log("UIManager ClearCachePanel");
        UIPanelBase[] panels = [.. cachePanelList];
        cachePanelList.Clear();
        foreach (UIPanelBase panel in panels) panel.__PreDestroy();
    }

    /// <summary>The path of a panel's template.</summary>
    public static string TemplateOf(UIPanelBase panel) =>
        PrefabRoot + (panel.PrefabPath.EndsWith(PrefabExtension, StringComparison.Ordinal) ? panel.PrefabPath : panel.PrefabPath + PrefabExtension);

    public bool IsPanelOpen<T>() where T : UIPanelBase => IsPanelOpen(typeof(T));
    public bool IsPanelOpen(Type panelType) => FindOpen(panelType) != null;
    public T? GetOpenPanel<T>() where T : UIPanelBase => (T?)FindOpen(typeof(T));
    public UIPanelBase? GetOpenPanel(Type panelType) => FindOpen(panelType);

    /// <summary>Some open panel holds the battle until the player does something.</summary>
    public bool IsBattleHeldByPlayer => openPanelList.Exists(static panel => panel is { HoldsBattle: true, EndsByItself: false });

    /// <summary>True when no other panel that pauses lies above this one, but for those to look through.</summary>
    public bool IsForeFrontPanel(Type panelType, List<Type>? ignoreList = null)
    {
        for (int i = openPanelList.Count - 1; i >= 0; i--)
        {
            if (openPanelList[i].NoPauseOther) continue;
            Type type = openPanelList[i].GetType();
            if (type == panelType) return true;
            if (ignoreList?.Contains(type) != true) return false;
        }
        return false;
    }

    public void Update(float elapseSeconds)
    {
        if (!isInit) return;
        // Emptied first: an update that throws leaves the list as it is.
        updating.Clear();
        updating.AddRange(openPanelList);
        foreach (UIPanelBase panel in updating)
            if (panel.__isOpen) panel.Update(elapseSeconds);
        PassKeys();
    }

    UIPanelBase? __OpenPanel<T>(bool sync, object[] args) where T : UIPanelBase, new()
    {
        if (!isInit) return null;
        Type panelType = typeof(T);
        if (FindOpen(panelType) is { } open)
        {
            open.OnRefresh(args);
            return open;
        }
        UIPanelBase? cached = cachePanelList.Find(panel => panel.GetType() == panelType);
        if (loadingTypes.Contains(panelType) || cached is { __isLoading: true })
        {
            DLog.LogError($"界面[{panelType.Name}]正在开启中");
            return null;
        }
        if (cached != null)
        {
            UIPanelBase? below = PauseBelow(cached);
            openPanelList.Add(cached);
            cachePanelList.Remove(cached);
            cached.PanelObj!.SetActive(true);
            Show(cached, below, args);
            return cached;
        }

        UIPanelBase panel = new T { __isLoading = true };
        loadingTypes.Add(panelType);
        PointerEvents.TakesClicks = false;
        UIPanelBase? paused = PauseBelow(panel);
        LoadPrefab(panel, sync, () =>
        {
            panel.__isLoading = false;
            Show(panel, paused, args);
        }, () => Resume(paused));
        return panel;
    }

    void Close(UIPanelBase panel)
    {
        // Nobody has seen a panel that closes as soon as it opens.
        if (isInit && panel.LeavesPicture && panel.__openedAt < Time.Elapsed) ClosingPicture.Leave(panel.PanelObj!);
        panel.__ClosePanel();
        Closed?.Invoke(panel);
    }

    UIPanelBase? PauseBelow(UIPanelBase panel)
    {
        UIPanelBase? below = panel.NoPauseOther ? null : TopPausingPanel();
        below?.OnPause();
        return below;
    }

    static void Resume(UIPanelBase? paused)
    {
        if (paused is { __isOpen: true }) paused.OnResume();
    }

    /// <summary>A panel that fails before it is there leaves nothing behind, so that it can be opened again.</summary>
    void Show(UIPanelBase panel, UIPanelBase? paused, object[] args)
    {
        // Else the number would rise for as long as the game runs, and one day above the message boxes.
        if (!openPanelList.Exists(other => other != panel && other.UIGroupType == EUIGroupType.Normal)) UIPanelBase.ForgetSorting();
        try
        {
            panel.__Awake();
            panel.__PreOpen();
        }
        catch (Exception)
        {
            openPanelList.Remove(panel);
            panel.__PreDestroy();
            Resume(paused);
            throw;
        }
        panel.__isOpen = true;
        panel.__openedAt = Time.Elapsed;
        if (!openPanelList.Contains(panel)) openPanelList.Add(panel);
        Opening?.Invoke(panel);
        panel.OnOpen(args);
        // A panel may close itself at once.
        if (!panel.__isOpen) return;
        panel.__PlayOpenSound();
        MessageCenter.Broadcast(MessageConst.PanelOpen, [panel.GetType()]);
    }

    void LoadPrefab(UIPanelBase panel, bool sync, Action onLoaded, Action onFailed)
    {
        string path = TemplateOf(panel);
        panel.__prefabFullPath = path;
        if (sync) ResourceManager.Instance.LoadAsset<Template>(path, OnTemplate);
        else ResourceManager.Instance.LoadAssetAsync<Template>(path, OnTemplate);

        void OnTemplate(Template? template)
        {
            // Whatever comes of it, no screen is on its way any more.
            loadingTypes.Remove(panel.GetType());
            PointerEvents.TakesClicks = !IsOpening;
            if (template == null)
            {
                panel.__prefabFullPath = "";
                DLog.LogError($"打开界面[{panel.PrefabPath}]失败 获取不到预制体");
                onFailed();
                return;
            }
            if (panel.__prefabFullPath == "")
            {
                // The panel was dropped while it loaded.
                ResourceManager.Instance.ReleaseAsset(path);
                return;
            }
            panel.SetGameObject(template.Instantiate(UIRoot.Instance.GetUIGroupTrans(panel.UIGroupType).Owner));
            onLoaded();
        }
    }

    UIPanelBase? TopPausingPanel() => openPanelList.FindLast(panel => !panel.NoPauseOther);

    UIPanelBase? FindOpen(Type panelType) => openPanelList.Find(panel => panel.GetType() == panelType);
}
