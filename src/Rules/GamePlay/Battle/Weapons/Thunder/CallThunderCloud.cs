namespace GamePlay.Battle;

/// <summary>After some bolts a thunder cloud comes and stays with somebody.</summary>
[Effect("CallThunderCloud")]
public sealed class CallThunderCloud : ParamEffect<CallThunderCloud.Data>
{
    SkillObj? skill;

    public int MaxCount => data.count;

    /// <summary>Bolts since the last cloud.</summary>
    public int AtkCount { get; private set; }

    protected override void OnAdd(Data more, UnitState owner)
    {
        if (more.skillId < 1) return;
        owner.LearnSkill(more.skillId);
        skill = EffectSkills.Find(owner, more.skillId);
        // Clouds come only when they are called.
        if (skill?.summoner is { } summoner) summoner.StopSummon = true;
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnCreateBullet) return;
        AtkCount++;
        if (AtkCount < data.count) return;
        AtkCount -= data.count;
        if (BattleManager.Instance.units.FindFirstTarget(skill) is { } target) EffectSkills.SummonNow(skill, target.GetPosition());
    }

    public record struct Data
    {
        public int count;

        /// <summary>The skill that calls the cloud.</summary>
        public int skillId;
    }
}
