using ConfigData;

namespace GamePlay.Battle;

/// <summary>The gunner (2103), an elite with a second gun, which he uses only on floors.</summary>
[Char("Elite7CharState")]
public sealed class Elite7CharState : EnemyCharState
{
    ShootSkill secondSkill = null!;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        secondSkill = (ShootSkill)skills[1];
        secondSkill.NoOnTrigger = true;
    }

    protected override void FixCurState()
    {
        if (mainSkill.isFire) RunFixedState(EUnitState.Attack, mainSkill);
        else if (PrefersOnFloor(secondSkill, out EUnitState state)) RunFixedState(EUnitState.Attack, secondSkill);
        else RunFixedState(state, mainSkill);
    }
}
