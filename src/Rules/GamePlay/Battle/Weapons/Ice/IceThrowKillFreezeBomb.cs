namespace GamePlay.Battle;

/// <summary>Who dies in a certain state may shatter. Blasts don't count: they would set each other off.</summary>
[Effect("IceThrowKillFreezeBomb")]
public sealed class IceThrowKillFreezeBomb : ParamEffect<IceThrowKillFreezeBomb.Data>
{
    protected override void OnAdd(Data more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context is not { eventType: EEffectEvent.OnKillTarget, isBomb: false, target: { } target } || target.GetBuff(data.buffType) == null) return;
        if (!CommonUtils.CheckRatio(data.ratio) || context.caster is not CharState owner) return;
        EffectSkills.BombAt(owner, data.skillIds, target.GetPosition(), context.bullet);
    }

    public record struct Data
    {
        public float ratio;
        [Latest] public int buffType;

        /// <summary>The skills whose bombs go off.</summary>
        public List<int>? skillIds;
    }
}
