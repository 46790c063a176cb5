namespace GamePlay.Battle;

/// <summary>The first hit of a throw takes a share of all the hit points that its target can have.</summary>
[Effect("FireThrowTargetMoreAtkByMaxHP")]
public sealed class FireThrowTargetMoreAtkByMaxHP : ParamEffect<FireThrowTargetMoreAtkByMaxHP.Data>
{
    const int Nobody = -1;

    int targetId = Nobody;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnTriggerRound) targetId = context.target?.Id ?? Nobody;
        if (context.eventType != EEffectEvent.OnHit) return;
        bool isTarget = context.target!.Id == targetId;
        targetId = Nobody;
        if (!isTarget || context.target is not CharState target) return;
        float most = MathF.Round(data.maxDelta * context.caster.unitNumerical.Atk), share = MathF.Round(data.delta * target.chaProp.hp);
        target.ModResource(new(-(int)MathF.Min(share, most), 0));
    }

    public record struct Data
    {
        /// <summary>The share of the target's full health that a hit takes.</summary>
        public float delta;

        /// <summary>The most that it takes, in multiples of the thrower's attack.</summary>
        public float maxDelta;
    }
}
