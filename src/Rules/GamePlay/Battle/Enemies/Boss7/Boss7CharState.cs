namespace GamePlay.Battle;

/// <summary>Kneecap (3007), a boss who leaps out of sight and comes down on the hero. His skill does it all; until he has landed nothing hits him.</summary>
[Char("Boss7CharState")]
public sealed class Boss7CharState : SecondSkillCharState<Boss7JumpSkill, Boss7CharState_Skill2>
{
    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        secondSkill.Follow();
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        secondSkill.NoOnTrigger = true;
        base.OnSkillTriggerEnd(skill);
    }

    public override bool IsAtkIgnore() => IsElsewhere || secondSkill.isFire;

    protected override void FixCurState()
    {
        if (mainSkill.isFire) RunFixedState(EUnitState.Attack, mainSkill);
        else if (secondSkill.isFire) RunFixedState(EUnitState.Attack, secondSkill);
        else if (PrefersOnFloor(secondSkill, out EUnitState state)) StartSecondAttack();
        else RunFixedState(state, mainSkill);
    }

    protected override void StartSecondAttack()
    {
        base.StartSecondAttack();
        secondSkill.OnTrigger();
    }
}
