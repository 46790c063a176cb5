using ConfigData;

namespace GamePlay.Battle;

/// <summary>Bellcap (3006), a boss who dashes three times in a row, and rings for help.</summary>
[Char("Boss6CharState")]
public sealed class Boss6CharState : SecondSkillCharState<Boss6ComboSkill, Boss6CharState_Skill2>
{
    Boss6SummonSkill thirdSkill = null!;

    /// <summary>The call for help is being made.</summary>
    public bool isAnimSkill3ing { get; private set; }

    /// <summary>How far each dash goes.</summary>
    public float[] ComboMoves { get; private set; } = [];

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        thirdSkill = (Boss6SummonSkill)skills[2];
        thirdSkill.NoOnTrigger = false;
        thirdSkill.summoner!.StopSummon = true;
        isAnimSkill3ing = false;
        ComboMoves = SimpleJsonParser.Deserialize<ParamData>(Param).comboMoves;
    }

    /// <summary>Lets the boss ring his call to the end, or he would begin anew: it is over as soon as all have come.</summary>
    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        if (skill != thirdSkill) base.OnSkillTriggerEnd(skill);
    }

    public void Ring() => thirdSkill.PlayAtkSound();

    /// <summary>Lets those come who are waiting, or holds them back again.</summary>
    public void LetHelpersCome(bool isOn)
    {
        thirdSkill.summoner!.StopSummon = !isOn;
        if (!isOn) isAnimSkill3ing = false;
    }

    protected override void InitStateMachine()
    {
        base.InitStateMachine();
        StateMachine!.AddNode<Boss6CharState_Skill3>();
    }

    protected override void FixCurState()
    {
        // Whoever leaves before the dashes begin doesn't meet them later, when the boss has decided for something else.
        secondSkill.NoOnTrigger = true;
        if (mainSkill.isFire) RunFixedState(EUnitState.Attack, mainSkill);
        else if (secondSkill.isFire) return;
        else if (isAnimSkill3ing || thirdSkill.isFire && thirdSkill.summoner!.IsCdFinish) StartThirdAttack();
        else if (PrefersOnFloor(secondSkill, out EUnitState state)) StartSecondAttack();
        else RunFixedState(state, mainSkill);
    }

    protected override void StartSecondAttack()
    {
        base.StartSecondAttack();
        // Held back until now, the skill starts by itself.
        secondSkill.NoOnTrigger = false;
    }

    void StartThirdAttack()
    {
        isAnimSkill3ing = true;
        curState = EUnitState.Attack;
        StateMachine!.ChangeState<Boss6CharState_Skill3>();
    }

    public struct ParamData
    {
        public float[] comboMoves;
    }
}
