namespace GamePlay.Battle;

/// <summary>Ramcap (3002), a boss who charges along the floor.</summary>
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
        if (mainSkill.isFire) RunFixedState(EUnitState.Attack, mainSkill);
        else if (PrefersOnFloor(secondSkill, out EUnitState state)) StartSecondAttack();
        else RunFixedState(state, mainSkill);
    }
}
