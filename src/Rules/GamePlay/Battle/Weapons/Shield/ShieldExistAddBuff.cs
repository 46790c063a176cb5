namespace GamePlay.Battle;

/// <summary>A buff as long as there is a shield at all.</summary>
[Effect("ShieldExistAddBuff")]
public sealed class ShieldExistAddBuff : ShieldBuffs<ShieldExistAddBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnShieldChanged && CommonUtils.CheckRatio(data.ratio)) Check(context.caster);
    }

    protected override void Check(UnitState owner) => Switch(owner.resource.shield >= 1, [data.buffId]);

    public record struct Data
    {
        /// <summary>The chance that a change of the shield is noticed.</summary>
        public float ratio;
        public int buffId;
    }
}
