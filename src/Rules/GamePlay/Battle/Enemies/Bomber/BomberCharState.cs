namespace GamePlay.Battle;

/// <summary>The bomber (2006), who runs at the hero and blows himself up; he does so whenever he dies.</summary>
[Char("BomberCharState")]
public sealed class BomberCharState : SecondSkillCharState<BomberSkill, BomberCharState_Skill2>
{
    /// <summary>Nothing turns him back any more.</summary>
    bool isSprinting;

    public override void Kill()
    {
        secondSkill.OnTrigger();
        base.Kill();
    }

    protected override void FixCurState()
    {
        if (isSprinting) return;
        EUnitState main = GetFixedState(mainSkill), second = GetFixedState(secondSkill);
        if (second == EUnitState.Attack) StartSecondAttack();
        else if (main == EUnitState.Attack) RunFixedState(EUnitState.Attack, mainSkill);
        else RunFixedState(second, secondSkill);
    }

    protected override void StartSecondAttack()
    {
        isSprinting = true;
        base.StartSecondAttack();
    }
}
