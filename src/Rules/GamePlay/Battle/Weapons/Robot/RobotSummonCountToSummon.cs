namespace GamePlay.Battle;

/// <summary>Each time that so many robots have been called, another skill calls one more.</summary>
[Effect("RobotSummonCountToSummon")]
public sealed class RobotSummonCountToSummon : ParamEffect<RobotSummonCountToSummon.Data>
{
    int summonCount;

    /// <summary>The other skill may be this one: what it calls counts, too, but calls nobody.</summary>
    bool isCalling;

    protected override void OnAdd(Data more, UnitState owner)
    {
        if (more.skillId > 0) owner.LearnSkill(more.skillId);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnSummonChar) return;
        summonCount++;
        if (summonCount < data.count || isCalling) return;
        summonCount = 0;
        isCalling = true;
        EffectSkills.SummonNow(EffectSkills.Find(context.caster, data.skillId), context.caster.GetPosition());
        isCalling = false;
    }

    public record struct Data
    {
        public int count;

        /// <summary>The skill that calls one more.</summary>
        public int skillId;
    }
}
