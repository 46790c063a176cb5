/*
 * Holds a set of states and passes control to one at a time, which receives the updates, pauses
 * and animation events forwarded here. States are added first, then Run enters one, ChangeState
 * moves on from it and Stop leaves it. Each overload ends in a lookup by full class name, so a
 * state can be reached by type or by string. The blackboard holds values by key beside the states
 * and is untouched by any change of state.
 */
namespace FrameWork.StateMachine;

/// <summary>A machine of states, one of each class, named by the class's full name.</summary>
public sealed class StateMachine
{
    readonly Dictionary<string, object?> _blackboard = [];
    readonly List<IStateNode> _nodes = [];
    IStateNode? _curNode;
    IStateNode? _preNode;

    /// <summary>After every entry into a state. Owners may drop all listeners by setting it to null.</summary>
    public Action? onEnter;

    public StateMachine() { }

    public StateMachine(object owner) => Owner = owner;

    public object? Owner { get; set; }

    /// <summary>The full class name of the current state; empty when there is none.</summary>
    public string CurrentNode => NameOf(_curNode);
    public string PreviousNode => NameOf(_preNode);

    public void AddNode<T>() where T : IStateNode, new() => AddNode(new T());

    public void AddNode(IStateNode stateNode)
    {
        ArgumentNullException.ThrowIfNull(stateNode);
        string name = NameOf(stateNode);
        // The name is the key, so a second node of the same class is logged and dropped without
        // its OnCreate.
        if (TryGetNode(name) != null)
        {
            DLog.LogError("State node already existed : " + name);
            return;
        }
        // OnCreate runs before the node is in the list, so a lookup of itself from there finds
        // nothing.
        stateNode.OnCreate(this);
        _nodes.Add(stateNode);
    }

    public void Run<T>() where T : IStateNode => Run(typeof(T));

    public void Run(Type entryNode) => Run(entryNode.FullName!);

    /// <summary>Enters the first state, also after a <see cref="Stop"/>.</summary>
    public void Run(string entryNode)
    {
        _curNode = TryGetNode(entryNode);
        // There is no earlier state, so until the first change PreviousNode equals CurrentNode. A
        // state that was current before is replaced without its OnExit.
        _preNode = _curNode;
        if (_curNode == null) throw new InvalidOperationException("Not found entry node: " + entryNode);
        _curNode.OnEnter();
        onEnter?.Invoke();
    }

    public void ChangeState<T>() where T : IStateNode => ChangeState(typeof(T));

    public void ChangeState(Type nodeType) => ChangeState(nodeType.FullName!);

    /// <summary>
    /// Needs a current state, so Run comes first. An unknown name is only logged and the current
    /// state stays, whereas Run throws for one.
    /// </summary>
    public void ChangeState(string nodeName)
    {
        if (string.IsNullOrEmpty(nodeName)) throw new ArgumentNullException(nameof(nodeName));
        if (TryGetNode(nodeName) is not { } target)
        {
            DLog.LogError("Can not found state node : " + nodeName);
            return;
        }
        if (target == _curNode)
        {
            target.OnRefresh();
            return;
        }
        // During OnExit both names still give the old state; during OnEnter CurrentNode is the new
        // one and PreviousNode the old. If OnEnter itself changes from A to B, the inner change
        // finishes first, so both onEnter calls see B as current.
        _preNode = _curNode;
        _preNode!.OnExit();
        _curNode = target;
        target.OnEnter();
        onEnter?.Invoke();
    }

    /// <summary>
    /// Needs a current state. PreviousNode keeps its value, and the forwarding calls below do
    /// nothing until the next Run.
    /// </summary>
    public void Stop()
    {
        _curNode!.OnExit();
        _curNode = null;
    }

    public void Update(float deltaTime) => _curNode?.OnUpdate(deltaTime);
    public void Pause() => _curNode?.Pause();
    public void Resume() => _curNode?.Resume();
    public void Refresh() => _curNode?.OnRefresh();
    public void OnSpineComplete(string animName) => _curNode?.OnSpineComplete(animName);
    public void OnSpineEvent(string animName, string eventName) => _curNode?.OnSpineEvent(animName, eventName);

    /// <summary>True for exactly this class; a derived state doesn't count.</summary>
    public bool IsCurState<T>() where T : IStateNode => _curNode?.GetType() == typeof(T);
    public bool IsPreState<T>() where T : IStateNode => _preNode?.GetType() == typeof(T);

    public T? TryGetNode<T>() where T : class, IStateNode => TryGetNode(typeof(T).FullName!) as T;

    internal IStateNode? TryGetNode(string nodeName)
    {
        foreach (IStateNode node in _nodes)
            if (NameOf(node) == nodeName) return node;
        return null;
    }

    public void SetBlackboardValue(string key, object? value) => _blackboard[key] = value;

    public object? GetBlackboardValue(string key)
    {
        // A key stored with null returns null without the warning; only a missing key logs it.
        if (_blackboard.TryGetValue(key, out object? value)) return value;
        DLog.LogWarning("Not found blackboard value : " + key);
        return null;
    }

    static string NameOf(IStateNode? node) => node?.GetType().FullName ?? "";
}
