namespace GamePlay.Battle;

/// <summary>Ironcap (3001), a boss who lets iron balls rain around the hero.</summary>
[Char("Boss1CharState")]
public sealed class Boss1CharState : SecondSkillCharState<Boss1Skill, Boss1CharState_Skill2>
{
    protected override void FixCurState()
    {
        if (mainSkill.isFire) RunFixedState(EUnitState.Attack, mainSkill);
        else if (GetFixedState(secondSkill) == EUnitState.Attack) StartSecondAttack();
        else base.FixCurState();
    }

    protected override void StartSecondAttack()
    {
        // Held back until now, the skill starts by itself.
        secondSkill.NoOnTrigger = false;
        base.StartSecondAttack();
    }
}
