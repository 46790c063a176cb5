/*
 * Picks what the elite does next: a skill that is firing goes on, then skills[1] is tried, then
 * skills[2], and last the base choice.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>The disc thrower (2102), an elite who throws, ahead or at the hero, one throw at a time.</summary>
[Char("Elite6CharState")]
public sealed class Elite6CharState : EnemyCharState
{
    SkillObj? lastFireSkill;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        skills[1].NoOnTrigger = skills[2].NoOnTrigger = true;
    }

    protected override void FixCurState()
    {
        foreach (SkillObj skill in skills)
        {
            if (!skill.isFire) continue;
            RunFixedState(EUnitState.Attack, skill);
            return;
        }
        if (!TryRunSkill(skills[1]) && !TryRunSkill(skills[2])) base.FixCurState();
    }

    bool TryRunSkill(SkillObj skill)
    {
        // While bullets of the last throw remain in its list, both skills are held back, even if
        // the other one could attack at once.
        if (lastFireSkill is { fireBulletList.Count: > 0 } || GetFixedState(skill) != EUnitState.Attack) return false;
        lastFireSkill = skill;
        RunFixedState(EUnitState.Attack, skill);
        return true;
    }
}
