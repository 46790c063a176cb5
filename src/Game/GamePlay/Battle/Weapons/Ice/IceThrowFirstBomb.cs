namespace GamePlay.Battle;

/// <summary>Whom the ice hits may set off further blasts.</summary>
[Effect("IceThrowFirstBomb")]
public sealed class IceThrowFirstBomb : ParamEffect<IceThrowFirstBomb.Data>
{
    protected override void OnAdd(Data more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit || !CommonUtils.CheckRatio(data.ratio) || context.caster is not CharState owner) return;
        EffectSkills.BombAt(owner, data.skillIds, context.target!.GetPosition(), context.bullet);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float ratio;

        /// <summary>The skills whose bombs go off.</summary>
        public List<int>? skillIds;

        public static Data operator +(Data a, Data b) => new() { ratio = a.ratio + b.ratio, skillIds = EffectSkills.Join(a.skillIds, b.skillIds) };
    }
}
