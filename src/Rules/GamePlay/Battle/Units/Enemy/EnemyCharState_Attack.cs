using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy attacks: his skill does it by itself.</summary>
public sealed class EnemyCharState_Attack : IStateNode
{
    EnemyCharState enemy = null!;

    public void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;
    public void OnRefresh() => enemy.FaceTarget();
}
