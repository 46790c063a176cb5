namespace GamePlay.Battle;

/// <summary>Once the owner's health has been low, the skill keeps an upgrade.</summary>
[Effect("RobotUpgradeByHpRatio")]
public sealed class RobotUpgradeByHpRatio : ParamEffect<RobotUpgradeByHpRatio.Data>
{
    bool isUpgraded;

    public override void Apply(in EffectContext context)
    {
        if (isUpgraded || context.eventType != EEffectEvent.OnHpChanged || context.caster.GetChar() is not { } owner || owner.HpRate > data.hpRatio) return;
        isUpgraded = true;
        context.skill.AddExtSkillKeyId(data.skillId);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float hpRatio;

        /// <summary>A row of the same skill with what it gets.</summary>
        public int skillId;

        public static Data operator +(Data a, Data b) => new() { hpRatio = MathF.Max(a.hpRatio, b.hpRatio), skillId = EffectSkills.Latest(a.skillId, b.skillId) };
    }
}
