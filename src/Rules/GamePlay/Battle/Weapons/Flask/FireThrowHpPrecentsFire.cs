namespace GamePlay.Battle;

/// <summary>Throws at once when its owner's health falls below certain shares, each one once in a life.</summary>
[Effect("FireThrowHpPrecentsFire")]
public sealed class FireThrowHpPrecentsFire : ParamEffect<FireThrowHpPrecentsFire.Data>
{
    /// <summary>Whether each share has had its throw.</summary>
    readonly List<bool> fired = [];

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        while (fired.Count < data.precents?.Count) fired.Add(false);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHpChanged || context.caster is not CharState owner) return;
        float health = owner.resource.hp / (float)owner.chaProp.hp;
        for (int i = 0; i < fired.Count; i++)
        {
            if (fired[i] || health >= data.precents![i]) continue;
            fired[i] = true;
            EffectSkills.Volley(context.skill);
        }
    }

    public override void Reset()
    {
        for (int i = 0; i < fired.Count; i++) fired[i] = false;
    }

    public record struct Data
    {
        public List<float>? precents;
    }
}
