namespace GamePlay.Battle;

/// <summary>A boss who charges along the floor.</summary>
[Char("Boss2CharState")]
public sealed class Boss2CharState : SecondSkillCharState<Boss2Skill, Boss2CharState_Skill2>
{
    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        secondSkill.NoOnTrigger = true;
        base.OnSkillTriggerEnd(skill);
    }

    /// <summary>Whom a further charge would go for.</summary>
    public UnitState? FindNextPrey() => FindTarget(secondSkill);

    protected override void FixCurState()
    {
        if (mainSkill.isFire)
        {
            RunFixedState(EUnitState.Attack, mainSkill);
            return;
        }
        // The last search decides whom he is after.
        EUnitState state = GetFixedState(mainSkill);
        UnitState? prey = target;
        if (GetFixedStateOnFloor(secondSkill) == EUnitState.Attack)
        {
            StartSecondAttack();
            return;
        }
        target ??= prey;
        RunFixedState(state, mainSkill);
    }
}
