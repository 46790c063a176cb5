using Engine.Behaviours;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Something that an opponent does. He acts by the same stick as the player.</summary>
public abstract class RobotAction : ActionTask
{
    /// <summary>The hero whom this robot plays.</summary>
    protected PlayerCharState? pcs;

    protected override void OnInit() => pcs = RobotSenses.Find(Board);
}
