namespace GamePlay.Battle;

/// <summary>Throws at once whenever its owner has lost so much health.</summary>
[Effect("FireThrowHpLossFire")]
public sealed class FireThrowHpLossFire : ParamEffect<FireThrowHpLossFire.Data>
{
    int lastHp, lossHp, triggerHp;

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        lossHp = 0;
        lastHp = owner.resource.hp;
        triggerHp = (int)MathF.Round(data.precent * owner.chaProp.hp);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHpChanged) return;
        int hp = context.caster.resource.hp;
        lossHp += Math.Max(0, lastHp - hp);
        bool isLoss = hp < lastHp;
        lastHp = hp;
        // What is beyond one throw counts for the next.
        if (!isLoss || lossHp < triggerHp) return;
        lossHp -= triggerHp;
        EffectSkills.Volley(context.skill);
    }

    public record struct Data
    {
        /// <summary>The share of all the hit points that he can have.</summary>
        [Latest] public float precent;
    }
}
