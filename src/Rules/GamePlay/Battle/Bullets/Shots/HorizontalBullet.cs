namespace GamePlay.Battle;

/// <summary>A blade that cuts through everybody, and may then stand still and go on cutting.</summary>
[Bullet("HorizontalBullet")]
public sealed class HorizontalBullet : BulletState
{
    const float UsualTrapInterval = 0.5f;

    ParamData paramData;
    float maxTrapInterval, curTrapInterval;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        paramData = Params.Sum<ParamData>(Data.Param);
        curTrapInterval = 0;
        maxTrapInterval = paramData.trapInterval > 0 ? paramData.trapInterval : UsualTrapInterval;
    }

    public override void OnUpdate(float dt)
    {
        if (MissToFreezePos || Data.TrapIds.Length == 0) return;
        curTrapInterval += dt;
        if (curTrapInterval < maxTrapInterval) return;
        curTrapInterval -= maxTrapInterval;
        TryAddTrap();
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);

    public override void OnDurationFinish()
    {
        base.OnDurationFinish();
        StandStill(paramData.freezePosTime);
    }

    public override void RefreshTransform() => SetScale(skill.Data.BulletScale);

    public record struct ParamData
    {
        /// <summary>Seconds of standing still at the end.</summary>
        public float freezePosTime;

        /// <summary>Seconds between two traps that it leaves on its way.</summary>
        public float trapInterval;
    }
}
