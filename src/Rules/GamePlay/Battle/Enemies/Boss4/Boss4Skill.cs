namespace GamePlay.Battle;

/// <summary>Rings of shots to all sides, each turned a little against the last.</summary>
[Skill("Boss4Skill")]
public sealed class Boss4Skill : ParamSkill<Boss4Skill.ParamData>
{
    /// <summary>Seconds from the trigger to the first ring.</summary>
    const float Warning = 0.5f;

    /// <summary>The turn of this trigger, towards its target.</summary>
    float rotateOffset;

    bool hasWarned;

    protected override string Label => "Boss4技能 弹幕";

    public override void OnTrigger()
    {
        rotateOffset = target != null && target.GetPosition().X < owner.GetPosition().X ? paramData.rotateOffset : -paramData.rotateOffset;
        // Before the trigger, which may be over at once: its end takes the buff away.
        owner.AddOwnBuff(this, paramData.addBuffId);
        hasWarned = false;
        base.OnTrigger();
    }

    public override void OnTriggerEnd()
    {
        base.OnTriggerEnd();
        owner.RemoveOwnBuff(paramData.addBuffId);
    }

    public override void TriggerRound()
    {
        if (!hasWarned)
        {
            hasWarned = true;
            roundCd = Warning;
            return;
        }
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row) return;
        Vector2 from = owner.PointAt(Constants.BATTLE_POINT_FIRE_KEY);
        for (int i = 1; i <= row.Num; i++) AddBullet(row, from, Utils.RotateByZ(Vector2.UnitY, rotateOffset * (round - 1) + 360f / row.Num * i), null);
    }

    public record struct ParamData
    {
        /// <summary>What the boss has on himself while he fires.</summary>
        public int addBuffId;

        /// <summary>Degrees from one round to the next.</summary>
        public float rotateOffset;
    }
}
