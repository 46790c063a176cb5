using Engine.Behaviours;
using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>A question to which the behaviour tree of an opponent of a match needs the answer.</summary>
public abstract class RobotCondition : ConditionTask
{
    /// <summary>The opponent about whom the tree asks.</summary>
    protected PlayerCharState? pcs;

    protected override void OnInit() => pcs = RobotSenses.Find(Board);
}
