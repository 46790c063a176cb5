/*
 * Teaches the owner the skills named in its parameters when the effect is added, then sets off
 * their bombs at the target's position when a bullet hits. EffectSkills does both steps. The
 * learning has to come first, because BombAt skips a skill that the owner does not have.
 */
namespace GamePlay.Battle;

/// <summary>Sets off the bombs of further skills where a bullet hits.</summary>
[Effect("CommonHitTriggerBomb")]
public sealed class CommonHitTriggerBomb : ParamEffect<CommonHitTriggerBomb.Data>
{
    protected override void OnAdd(Data more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context is { eventType: EEffectEvent.OnHit, bullet: { } bullet, target: { } target })
            EffectSkills.BombAt(context.caster, data.skillIds, target.GetPosition(), bullet, target);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public List<int>? skillIds;

        /// <summary>
        /// The lists are joined with repeats kept: [5] and [5, 7] give [5, 5, 7], so skill 5 is
        /// gone through twice at a hit.
        /// </summary>
        public static Data operator +(Data a, Data b) => new() { skillIds = EffectSkills.Join(a.skillIds, b.skillIds) };
    }
}
