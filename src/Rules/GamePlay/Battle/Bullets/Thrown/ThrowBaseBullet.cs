namespace GamePlay.Battle;

/// <summary>Flies in an arc and can hit on its way down; a miss ends on the ground.</summary>
public abstract class ThrowBaseBullet : BulletState
{
    const float SecondsPerUnit = 0.2f;
    const float ShortestFlight = 0.2f;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        MissToGround = true;
        ReadyToTarget(target);
    }

    public override void OnUpdate(float dt)
    {
        if (timeElapsed > fullDuration / 2) collider!.Enabled = true;
    }

    protected virtual Vector2 GetTargetPos(UnitState? target) => target?.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY)?.Position ?? GetPosition();

    /// <summary>Begins a new arc from where the bullet is.</summary>
    protected void ReadyToTarget(UnitState? target)
    {
        Vector2 start = GetPosition(), end = GetTargetPos(target);
        float flight = MathF.Max(MathF.Min(Vector2.Distance(start, end) * SecondsPerUnit, Data.Duration), ShortestFlight);
        duration = fullDuration = flight;
        // The player's throws lead a target on the move.
        if (caster.race == ERace.Player && target?.GetChar() is { curState: EUnitState.Move, controlState.canMove: true } walker)
            end.X += flight * 0.5f * walker.RealSpeed * walker.MoveDir.X;

        Vector2 way = Utils.Direction(end - start), across = new(-way.Y, way.X);
        if (across.Y < 0) across = -across;
        tweenData.posStart = start;
        tweenData.posEnd = end;
        tweenData.posControl = (start + end) / 2 + across * (MathF.Abs(start.X - end.X) * 0.6f) + new Vector2(0, 1.5f);
        timeElapsed = 0;
        tween(0, 0, this, target);
        collider!.Enabled = false;
    }
}
