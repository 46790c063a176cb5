namespace GamePlay.Battle;

/// <summary>After some throws another skill fires, too.</summary>
[Effect("IceTriggerCountToFire")]
public sealed class IceTriggerCountToFire : ParamEffect<IceTriggerCountToFire.Data>
{
    float curCD;

    public int MaxCount => data.count;

    /// <summary>Throws since then. It goes beyond <see cref="MaxCount"/> while the other skill rests.</summary>
    public int CurCount { get; private set; }

    protected override void OnAdd(Data more, UnitState owner)
    {
        if (more.skillId > 0) owner.LearnSkill(more.skillId);
    }

    public override void Update(float deltaTime) => curCD -= deltaTime;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnTrigger) return;
        CurCount++;
        if (CurCount < data.count || curCD > 0) return;
        CurCount = 0;
        curCD = data.cd;
        context.caster.GetSkillObj(data.skillId)?.OnTrigger();
    }

    public record struct Data
    {
        public int count;
        public int skillId;

        /// <summary>Seconds that the other skill rests at least.</summary>
        public float cd;
    }
}
