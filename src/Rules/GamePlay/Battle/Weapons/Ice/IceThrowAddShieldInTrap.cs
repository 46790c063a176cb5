namespace GamePlay.Battle;

/// <summary>A certain trap gives its owner a shield while he stands in it.</summary>
[Effect("IceThrowAddShieldInTrap")]
public sealed class IceThrowAddShieldInTrap : ParamEffect<IceThrowAddShieldInTrap.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.InTrap && context.trap?.data.TrapId == data.trapId) context.caster.ModResource(new(0, data.addShield));
    }

    public record struct Data
    {
        public int trapId;

        /// <summary>Points for each time that the trap strikes.</summary>
        public int addShield;
    }
}
