/*
 * Counts kills separately for each blade, in the lists that the base class fills at creation and
 * empties at removal, and hands a full count to SharpBladeSummonSkill.
 */
namespace GamePlay.Battle;

/// <summary>After some kills a blade calls others.</summary>
[Effect("SharpBladeKillTriggerSkill")]
public sealed class SharpBladeKillTriggerSkill : SharpBladeWatch<SharpBladeKillTriggerSkill.Data>
{
    protected override void OnAdd(Data more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        base.Apply(context);
        if (context.eventType != EEffectEvent.OnKillTarget || (context.bullet ?? context.bomb?.bullet) is not { } blade) return;
        int place = blades.IndexOf(blade);
        // A bullet whose creation was not seen here, or that is already removed, has no entry.
        if (place < 0) return;
        counts[place]++;
        if (counts[place] < data.count) return;
        // With data.count 3, the third kill leaves 3 - 3 = 0, and this blade counts anew.
        counts[place] -= data.count;
        SharpBladeSummonSkill.SummonBullets(context.caster, data.skillIds, context.target);
    }

    public record struct Data
    {
        /// <summary>Kills of one blade.</summary>
        public int count;
        public List<int>? skillIds;
    }
}
