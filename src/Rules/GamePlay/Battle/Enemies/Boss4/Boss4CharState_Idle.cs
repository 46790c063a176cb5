using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss hovers.</summary>
public sealed class Boss4CharState_Idle : EnemyCharState_Idle
{
    Boss4CharState boss = null!;

    public override void OnCreate(StateMachine machine)
    {
        base.OnCreate(machine);
        boss = (Boss4CharState)machine.Owner!;
    }

    public override void OnEnter()
    {
        if (!boss.IsAttacking) base.OnEnter();
    }
}
