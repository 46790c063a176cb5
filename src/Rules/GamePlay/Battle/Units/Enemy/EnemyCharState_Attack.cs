using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy attacks: his skill does it by itself.</summary>
public sealed class EnemyCharState_Attack : IStateNode
{
    EnemyCharState enemy = null!;

    public void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;

    /// <summary>Lets the enemy stand until his skill begins: his legs would go on running on the spot.</summary>
    public void OnEnter()
    {
        if (enemy.spineAnim?.Current(0)?.AnimationName == enemy.runAnimName) enemy.SetSpineAnim(0, "idle", true);
    }

    public void OnRefresh() => enemy.FaceTarget();
}
