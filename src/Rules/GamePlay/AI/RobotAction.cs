using Engine.Behaviours;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Something that an opponent of a match does, as a step of his behaviour tree. He acts by the same stick as the player.</summary>
public abstract class RobotAction : ActionTask
{
    /// <summary>The opponent who does it.</summary>
    protected PlayerCharState? pcs;

    protected override void OnInit() => pcs = RobotSenses.Find(Board);
}
