using ConfigData;

namespace GamePlay.Battle;

/// <summary>Freezes each enemy once, after so many hits on him.</summary>
[Effect("IceThrowFreeze")]
public sealed class IceThrowFreeze : ParamEffect<IceThrowFreeze.Data>
{
    const string HitCount = "IceThrowHitCount", Freezed = "IceThrowFreezed";

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit || context.target is not CharState { dead: false } target) return;
        if (target.GetCustomInfo(HitCount) is not int hits)
        {
            target.SetCustomInfo(HitCount, 1);
            return;
        }
        target.SetCustomInfo(HitCount, ++hits);
        if (hits < data.count || target.GetCustomInfo(Freezed) != null) return;
        target.SetCustomInfo(Freezed, true);
        if (BuffTemplate.Get(data.buffId) is { } buff) target.AddBuff(context.caster, context.skill, buff);
    }

    public record struct Data
    {
        /// <summary>The hit that freezes, from the second on.</summary>
        public int count;
        public int buffId;
    }
}
