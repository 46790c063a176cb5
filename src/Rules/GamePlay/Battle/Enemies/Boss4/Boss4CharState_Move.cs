using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss flies straight to where he wants to hover.</summary>
public sealed class Boss4CharState_Move : IStateNode
{
    Boss4CharState boss = null!;

    public void OnCreate(StateMachine machine) => boss = (Boss4CharState)machine.Owner!;

    public void OnEnter()
    {
        if (!boss.IsAttacking) boss.SetSpineAnim(0, boss.runAnimName, true);
    }

    public void OnUpdate(float deltaTime)
    {
        boss.target = boss.player;
        boss.FaceTarget();
        Vector2 way = boss.MoveTo - boss.GetPosition();
        float distance = way.Length(), step = boss.RealSpeed * deltaTime;
        boss.SetPosition(distance > step ? boss.GetPosition() + way * (step / distance) : boss.MoveTo);
    }
}
