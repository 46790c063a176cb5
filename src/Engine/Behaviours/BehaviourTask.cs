namespace Engine.Behaviours;

/// <summary>A leaf of a <see cref="BehaviourTree"/>: a component on the object of its <see cref="Branch"/>.</summary>
public abstract class BehaviourTask : Component
{
    bool isReady;

    /// <summary>Who acts.</summary>
    protected SceneObject Agent { get; private set; } = null!;

    protected Blackboard Board { get; private set; } = null!;

    /// <summary>Once, before the task is asked for the first time.</summary>
    protected virtual void OnInit() { }

    internal void Prepare(BehaviourTree tree)
    {
        if (isReady) return;
        isReady = true;
        (Agent, Board) = (tree.Agent, tree.Board);
        OnInit();
    }
}

/// <summary>Says whether its branch may begin.</summary>
public abstract class ConditionTask : BehaviourTask
{
    public abstract bool Check();
}

/// <summary>Does something until it says that it is done, or until the tree has something better to do.</summary>
public abstract class ActionTask : BehaviourTask
{
    /// <summary>Whether it has succeeded; null while it goes on.</summary>
    internal bool? Result { get; private set; }

    protected virtual void OnExecute() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnStop() { }

    protected void EndAction(bool isSuccess) => Result = isSuccess;

    internal void Begin(BehaviourTree tree)
    {
        Prepare(tree);
        Result = null;
        OnExecute();
    }

    internal void Update() => OnUpdate();
    internal void Stop() => OnStop();
}
