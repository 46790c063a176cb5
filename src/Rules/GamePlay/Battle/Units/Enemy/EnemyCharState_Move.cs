using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy goes to whom he is after. With each decision he looks for the way anew.</summary>
public sealed class EnemyCharState_Move : IStateNode
{
    /// <summary>The share of an enemy's way that has to lead to the side to turn him: with less he goes up or down.</summary>
    const float Upright = 0.02f;

    /// <summary>Seconds for which an enemy keeps to his way on a ladder: else he turns round with a hero who climbs to and fro on another one.</summary>
    const float LadderResolve = 2;

    /// <summary>The distance that others may push an enemy until he looks for the way anew: the old one may lead him through a floor.</summary>
    const float OffTheWay = 0.4f;

    /// <summary>The distance from a gate at which an enemy steps into it.</summary>
    const float AtGate = 0.3f;

    readonly RoadWalk way = new();
    EnemyCharState enemy = null!;
    float decidedAt;

    /// <summary>The gates through which the enemy comes after the hero; null when he needs none.</summary>
    (MapBlockPortal In, MapBlockPortal Out)? gates;

    /// <summary>The place to which the enemy's feet took him last.</summary>
    Vector2 walkedTo;

    /// <summary>The distance that others have moved him since he looked for the way.</summary>
    float pushed;

    /// <summary>The enemy's legs move. Before a locked door, or a light, he can only wait.</summary>
    bool isRunning;

    public void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;

    public void OnEnter()
    {
        enemy.HasGravity = false;
        FindWay();
        Run(!way.IsOver);
    }

    public void OnRefresh()
    {
        if (way.IsOver || !enemy.IsOnLadder() || UnitState.BattleManager.data.totalTime - decidedAt > LadderResolve) FindWay();
    }

    void Run(bool on)
    {
        isRunning = on;
        enemy.SetSpineAnim(0, on ? enemy.runAnimName : "idle", true);
    }

    void FindWay()
    {
        decidedAt = UnitState.BattleManager.data.totalTime;
        pushed = 0;
        walkedTo = enemy.GetPosition();
        if ((enemy.target ?? enemy.player) is not { } goal) return;
        bool isWhole = way.Find(enemy.charObj!.seeker!, enemy.GetPosition(), goal.GetPosition());
        gates = enemy.FindGates(!isWhole);
        if (gates is var (near, _)) way.Find(enemy.charObj.seeker!, enemy.GetPosition(), near.Owner.Position);
    }

    public void OnUpdate(float deltaTime)
    {
        enemy.CheckBlocks();
        CheckPush();
        if (!enemy.controlState.canMove) return;
        if (!way.IsOver && (enemy.target ?? enemy.player) is { } prey && enemy.StopsBefore(prey)) return;
        Vector2 place = way.Step(enemy.GetPosition(), enemy.RealSpeed * deltaTime, out Vector2 dir);
        if (gates is var (near, far) && Vector2.Distance(place, near.Owner.Position) < AtGate)
        {
            enemy.EnterGate(far);
            return;
        }
        if (enemy.ShunnedLight?.Bars(enemy.collider!, place.X - enemy.GetPosition().X) == true) dir = Vector2.Zero;
        if (isRunning != (dir != Vector2.Zero) && !enemy.IsOnLadder()) Run(!isRunning);
        enemy.MoveDir = dir;
        if (dir == Vector2.Zero) return;
        enemy.SetPosition(place);
        walkedTo = place;
        ShowStep(place, dir);
    }

    /// <summary>Looks for the way anew when others have pushed the enemy off it.</summary>
    void CheckPush()
    {
        pushed += Vector2.Distance(enemy.GetPosition(), walkedTo);
        walkedTo = enemy.GetPosition();
        if (pushed > OffTheWay) FindWay();
    }

    void ShowStep(Vector2 place, Vector2 dir)
    {
        enemy.ShowStep(dir, enemy.runAnimName);
        float side = dir.X;
        if (MathF.Abs(side) < Upright && enemy.mainSkill.target is { } mark && enemy.mainSkill.IsTargetInRange(mark)) side = mark.GetPosition().X - place.X;
        enemy.Look(side);
    }

    public void OnExit() => enemy.MoveDir = Vector2.Zero;
}
