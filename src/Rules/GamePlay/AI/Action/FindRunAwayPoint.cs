using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>
/// Lets an opponent of a match flee along the roads from the enemy who was nearest when he set out, until that one is dead.
/// The behaviour tree ends it sooner. It looks for no point: the name is the one by which the tree knows it.
/// </summary>
public sealed class FindRunAwayPoint : RobotAction
{
    UnitState? targetUnit;
    Wanderer wanderer = null!;

    protected override void OnInit()
    {
        base.OnInit();
        wanderer = new(pcs!);
    }

    protected override void OnExecute()
    {
        targetUnit = pcs!.Nearest([.. BattleManager.Instance.units.units.Values.OfType<PlayerCharState>().Where(pcs!.IsEnemy)]);
        wanderer.Start(targetUnit?.GetPosition().X > pcs!.GetPosition().X ? EDir.Left : EDir.Right);
    }

    protected override void OnUpdate()
    {
        if (targetUnit is { dead: false }) wanderer.Walk();
        else EndAction(true);
    }
}
