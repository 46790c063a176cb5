namespace GamePlay.Battle;

/// <summary>Kills may call helpers, up to a number in each battle.</summary>
[Effect("CommonSummonKillSummon")]
public sealed class CommonSummonKillSummon : ParamEffect<CommonSummonKillSummon.Data>
{
    /// <summary>The name under which the owner keeps the kills: all his skills count together.</summary>
    const string Count = "KillSummonCount";

    protected override void OnAdd(Data more, UnitState owner)
    {
        if (more.skillId > 0) owner.LearnSkill(more.skillId);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnKillTarget || !CommonUtils.CheckRatio(data.ratio)) return;
        UnitState owner = context.caster;
        int called = owner.GetCustomInfo(Count) as int? ?? 0;
        if (called >= data.max) return;
        owner.SetCustomInfo(Count, called + 1);
        EffectSkills.SummonNow(EffectSkills.Find(owner, data.skillId), owner.GetPosition());
    }

    public record struct Data
    {
        public float ratio;

        /// <summary>The skill that calls the helpers.</summary>
        public int skillId;
        public int max;
    }
}
