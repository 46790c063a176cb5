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

    public record struct Data
    {
        [Largest] public float hpRatio;

        /// <summary>The row of the robot's skill with the upgrade.</summary>
        public int skillId;
    }
}
