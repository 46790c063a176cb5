using Engine.Behaviours;
using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>Something that an opponent asks himself.</summary>
public abstract class RobotCondition : ConditionTask
{
    protected PlayerCharState? pcs;

    protected override void OnInit() => pcs = RobotSenses.Find(Board);
}
