namespace GamePlay.Battle;

/// <summary>Whom a bullet kills may burst.</summary>
[Effect("MachineGunKillTriggerBomb")]
public sealed class MachineGunKillTriggerBomb : ParamEffect<MachineGunKillTriggerBomb.Data>
{
    protected override void OnAdd(Data more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnKillTarget || data.skillIds is not { Count: > 0 } skills || context.bullet == null) return;
        if (!CommonUtils.CheckRatio(data.ratio) || context.caster is not CharState owner) return;
        EffectSkills.BombAt(owner, skills, context.target!.GetPosition(), context.bullet);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float ratio;

        /// <summary>The skills whose bombs go off.</summary>
        public List<int>? skillIds;

        public static Data operator +(Data a, Data b) => new() { ratio = a.ratio + b.ratio, skillIds = EffectSkills.Join(a.skillIds, b.skillIds) };
    }
}
