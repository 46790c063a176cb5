using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Runs along the roads, away from whoever is nearest, as long as that one lives.</summary>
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
