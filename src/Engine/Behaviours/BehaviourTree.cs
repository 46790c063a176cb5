namespace Engine.Behaviours;

/// <summary>
/// Decides what somebody does. The <see cref="Branch"/>es of the objects below stand in the order of their importance: each may
/// interrupt those after it. Its owner calls <see cref="Tick"/> every frame.
/// </summary>
public sealed class BehaviourTree : Component
{
    Branch[] branches = [];
    Branch? running;
    float untilThought;

    /// <summary>Seconds between two looks for something more important.</summary>
    public float Reaction;

    public SceneObject Agent { get; private set; } = null!;
    public Blackboard Board { get; private set; } = null!;

    public void Begin(SceneObject agent, Blackboard board)
    {
        (Agent, Board) = (agent, board);
        branches = [.. Owner.Children.Select(child => child.Get<Branch>()).OfType<Branch>()];
        foreach (Branch branch in branches) branch.FindTasks();
    }

    public void Tick(float deltaTime)
    {
        foreach (Branch branch in branches) branch.Wait(deltaTime);
        untilThought -= deltaTime;
        if (running == null || untilThought <= 0)
        {
            untilThought = Reaction;
            Choose();
        }
        if (running?.Update(this, deltaTime) != null) running = null;
    }

    /// <summary>Ends what is being done. The next tick begins anew.</summary>
    public void Stop()
    {
        running?.Stop();
        running = null;
    }

    /// <summary>Looks for the first branch that works out. What was being done goes on if there is none before it.</summary>
    void Choose()
    {
        foreach (Branch branch in branches)
        {
            if (branch == running) return;
            if (!branch.CanBegin(this) || branch.Begin(this) is false) continue;
            running?.Stop();
            running = branch.IsOver ? null : branch;
            return;
        }
    }
}
