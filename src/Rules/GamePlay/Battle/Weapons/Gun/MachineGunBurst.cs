namespace GamePlay.Battle;

/// <summary>From some shot of the magazine on, each one brings others along that fly in fixed directions. Bullets beside the magazine bring none.</summary>
public abstract class MachineGunBurst : ParamEffect<MachineGunBurst.Data>
{
    protected abstract Vector2[] Directions { get; }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnRoundAddBullet) return;
        SkillObj skill = context.skill;
        UnitState owner = context.caster;
        bool isBurst = skill.round > data.count && skill.extraRound <= 0;
        OnShot(owner, isBurst);
        if (!isBurst || skill.BulletRow is not { } row) return;
        Vector2 from = owner.PointAt(Constants.BATTLE_POINT_FIRE2_KEY);
        foreach (Vector2 direction in Directions) BattleManager.Instance.bullets.AddBullet(skill, row, from, direction, context.target);
        OnBurst(Directions.Length * (row.VolleyNum + 1));
    }

    /// <summary>Each shot, with others or without.</summary>
    protected virtual void OnShot(UnitState owner, bool isBurst) { }

    /// <param name="bullets">How many have been fired.</param>
    protected virtual void OnBurst(int bullets) { }

    public record struct Data
    {
        /// <summary>Shots of a magazine that come alone.</summary>
        public int count;
    }
}
