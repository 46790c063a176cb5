using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy stands and looks at whom he is after.</summary>
public class EnemyCharState_Idle : IStateNode
{
    EnemyCharState enemy = null!;

    public virtual void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;
    public virtual void OnEnter() => enemy.SetSpineAnim(0, "idle", true);
    public void OnUpdate(float deltaTime) => enemy.FaceTarget();
}
