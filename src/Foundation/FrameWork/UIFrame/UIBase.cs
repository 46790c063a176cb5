using Engine.UI;

namespace FrameWork;

/// <summary>
/// A view: a plain object that shows one scene object. It finds its parts by key, and whatever it subscribes, binds or starts
/// ends with it.
/// </summary>
public abstract partial class UIBase
{
    readonly List<UIItemBase> __childItemList = [];
    readonly Dictionary<SceneObject, EFunction> __redBindDic = [];
    readonly List<(Timer Timer, int Use)> timerList = [];
    readonly List<(CountDownTimer Timer, int Use)> cdTimerList = [];

    Dictionary<int, GlobalReceiver>? registeredMessages;
    bool __isDestroy;
    bool hasChildren;
    UIRect? _rectTrans;

    /// <summary>The view's scene object; null once the view has ended.</summary>
    protected SceneObject? uiObj;

    /// <summary>Not for views: the build knows which parts they need from their <see cref="ChildAttribute"/>.</summary>
    ReferenceCollector MComponent = null!;

    /// <summary>Told when a template lacks a part that a view has marked: the view and the key. The game says nothing and goes on without it.</summary>
    internal static event Action<string>? Missed;

    /// <summary>The red dots, once the data managers exist.</summary>
    protected static RedDotMgr? RedDotMgr { get; private set; }

    public static void RefreshStatic() => RedDotMgr = FrameWork.RedDotMgr.Instance;

    public UIRect RectTrans => _rectTrans.Exists() ? _rectTrans : _rectTrans = uiObj!.Rect!;

    /// <summary>The messages that the view hears while it is shown.</summary>
    protected virtual Dictionary<int, GlobalReceiver>? MessageDic => null;

    protected IReadOnlyList<UIItemBase> ChildItems => __childItemList;

    public virtual void SetGameObject(SceneObject obj)
    {
        uiObj = obj;
        MComponent = obj.Get<ReferenceCollector>()!;
    }

    /// <summary>Makes the view ready: all parts that carry a <see cref="ChildAttribute"/> are there.</summary>
    public virtual void Awake() { }

    /// <summary>Finds the marked parts, once, and wakes the view.</summary>
    internal void __Awake()
    {
        if (!hasChildren)
        {
            hasChildren = true;
            foreach (ChildMember child in ChildMember.Of(GetType())) child.Set(this, Array.ConvertAll(child.Keys, key => FindChild(child, key)));
        }
        Awake();
    }

    /// <summary>Puts a child view on one of this view's parts; null when there is no such part.</summary>
    protected T? BindItem<T>(string key) where T : UIItemBase, new() => MComponent.GetObject(key) is SceneObject part ? BindItem<T>(part) : null;

    protected T BindItem<T>(SceneObject goItem) where T : UIItemBase, new() => (T)BindItem(new T(), goItem);

    UIItemBase BindItem(UIItemBase item, SceneObject goItem)
    {
        item.__Create(goItem);
        item.__FocusOn();
        __childItemList.Add(item);
        return item;
    }

    /// <summary>Lets a button do something. A hasty double tap counts once.</summary>
    protected void BindClick(MButton? button, Action action)
    {
        if (button != null) MComponent.Bind(button, action);
    }

    object? FindChild(ChildMember child, string key)
    {
        object? found = MComponent.TryFind(key, out EngineObject? part) ? TakeChild(child, part) : null;
        if (found == null && !child.IsOptional) Missed?.Invoke($"{GetType().Name}.{key}");
        return found;
    }

    object? TakeChild(ChildMember child, EngineObject part)
    {
        if (child.Type.IsInstanceOfType(part)) return part;
        if (part is not SceneObject thing) return null;
        if (child.Type.IsSubclassOf(typeof(UIItemBase))) return BindItem((UIItemBase)Activator.CreateInstance(child.Type)!, thing);
        Component? component = thing.Components.FirstOrDefault(child.Component.IsInstanceOfType);
        return component != null && child.Component != child.Type ? GenLogic(child.Type, component) : component;
    }

    /// <summary>Lets an object show and hide with a feature's red dot. An object follows one feature at a time.</summary>
    protected void BindRed(EFunction funcType, SceneObject goRed)
    {
        if (__redBindDic.TryGetValue(goRed, out EFunction old)) RedDotMgr?.UnBindRed(old, goRed);
        RedDotMgr?.BindRed(funcType, goRed);
        __redBindDic[goRed] = funcType;
    }

    public void UnBindRed(EFunction funcType, SceneObject goRed)
    {
        RedDotMgr?.UnBindRed(funcType, goRed);
        __redBindDic.Remove(goRed);
    }

    protected Timer? StartTimer(int repeatCount, float repeatInterval, Action callbackFunc, string debugKey = "")
    {
        if (__isDestroy || TimerMgr.Instance.AddTimer(repeatCount, repeatInterval, callbackFunc, debugKey) is not { } timer) return null;
        timerList.Add((timer, timer.ReIdx));
        return timer;
    }

    protected Timer? StartLoopTimer(float repeatInterval, Action callbackFunc, string debugKey = "") => StartTimer(0, repeatInterval, callbackFunc, debugKey);

    public Timer? StartSingleTimer(float waitTime, Action callbackFunc, string debugKey = "") => StartTimer(1, waitTime, callbackFunc, debugKey);

    protected CountDownTimer? StartCountDownTimer(int seconds, Action<int> secondCallback)
    {
        if (__isDestroy || TimerMgr.Instance.StartCountDownTimer(seconds, secondCallback) is not { } timer) return null;
        cdTimerList.Add((timer, timer.ReIdx));
        return timer;
    }

    /// <summary>
    /// Stops a timer of this view, unless it has ended by itself and serves somebody else by now. The view may have had the same
    /// one before: its last use counts.
    /// </summary>
    protected void StopTimer(Timer? timer)
    {
        int index = timerList.FindLastIndex(one => one.Timer == timer);
        if (index < 0) return;
        if (timer!.ReIdx == timerList[index].Use) timer.Destroy();
        timerList.RemoveAt(index);
    }

    protected void __ClearAllTimer()
    {
        foreach ((Timer timer, int use) in timerList)
            if (timer.ReIdx == use) timer.Destroy();
        foreach ((CountDownTimer timer, int use) in cdTimerList)
            if (timer.ReIdx == use) timer.Destroy();
        timerList.Clear();
        cdTimerList.Clear();
    }

    protected internal void __RegisterMessage()
    {
        __UnRegisterMessage();
        registeredMessages = [];
        foreach ((int id, GlobalReceiver receiver) in MessageDic ?? [])
        {
            registeredMessages[id] = WhileShown(receiver);
            MessageCenter.Register(id, registeredMessages[id]);
        }
    }

    /// <summary>A view that is given up in the midst of a broadcast is still on its list, and would write over the one that has its object by then.</summary>
    GlobalReceiver WhileShown(GlobalReceiver receiver) => args =>
    {
        if (registeredMessages != null) receiver(args);
    };

    protected internal void __UnRegisterMessage()
    {
        if (registeredMessages == null) return;
        foreach ((int id, GlobalReceiver receiver) in registeredMessages) MessageCenter.UnRegister(id, receiver);
        registeredMessages = null;
    }

    /// <summary>Ends the view and all views inside it. The scene object belongs to whoever made it.</summary>
    public virtual void __PreDestroy()
    {
        DestroyLogics();
        UnbindAllRed();
        foreach (UIItemBase item in __childItemList) item.__PreDestroy();
        __childItemList.Clear();
        uiObj = null;
        __isDestroy = true;
    }

    internal void UnbindAllRed()
    {
        foreach ((SceneObject goRed, EFunction funcType) in __redBindDic) RedDotMgr?.UnBindRed(funcType, goRed);
        __redBindDic.Clear();
    }
}
