using System.Numerics;

namespace Engine.Behaviours;

/// <summary>
/// One thing that a tree can do. Of the tasks beside it on the same object, all conditions must hold for it to begin; then the actions
/// follow each other in their order, until one of them fails.
/// </summary>
public sealed class Branch : Component
{
    ConditionTask[] conditions = [];
    ActionTask[] actions = [];
    int current;
    float time, rested;
    Vector2 start;

    /// <summary>The name of the variable with the branch's longest time; empty for none.</summary>
    public string Limit = "";

    /// <summary>The name of the variable with the branch's longest way; empty for none.</summary>
    public string Range = "";

    /// <summary>Seconds until it may begin again after it has reached a limit.</summary>
    public float Rest;

    /// <summary>The branch's last action has ended.</summary>
    internal bool IsOver => actions[current].Result != null;

    internal void FindTasks()
    {
        conditions = [.. Owner.Components.OfType<ConditionTask>()];
        actions = [.. Owner.Components.OfType<ActionTask>()];
    }

    internal void Wait(float deltaTime) => rested -= deltaTime;

    internal bool CanBegin(BehaviourTree tree)
    {
        if (rested > 0) return false;
        foreach (ConditionTask condition in conditions)
        {
            condition.Prepare(tree);
            if (!condition.Check()) return false;
        }
        return true;
    }

    /// <summary>As <see cref="Update"/>: it may be over at once.</summary>
    internal bool? Begin(BehaviourTree tree)
    {
        (current, time, start) = (0, 0, tree.Agent.Position);
        actions[0].Begin(tree);
        return GoOn(tree);
    }

    /// <summary>Whether it has succeeded; null while it goes on.</summary>
    internal bool? Update(BehaviourTree tree, float deltaTime)
    {
        time += deltaTime;
        if (Limit != "" && time >= tree.Board.GetFloat(Limit) || Range != "" && Vector2.Distance(start, tree.Agent.Position) >= tree.Board.GetFloat(Range))
        {
            rested = Rest;
            Stop();
            return false;
        }
        actions[current].Update();
        return GoOn(tree);
    }

    internal void Stop() => actions[current].Stop();

    /// <summary>Begins the next action as soon as one has succeeded.</summary>
    bool? GoOn(BehaviourTree tree)
    {
        while (actions[current].Result is { } isSuccess)
        {
            if (!isSuccess || current == actions.Length - 1) return isSuccess;
            actions[++current].Begin(tree);
        }
        return null;
    }
}
