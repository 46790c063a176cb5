using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A hero stands, and perhaps shoots.</summary>
public sealed class PlayerCharState_Idle : IStateNode
{
    PlayerCharState player = null!;

    public void OnCreate(StateMachine machine) => player = (PlayerCharState)machine.Owner!;
    public void OnEnter() => player.SetSpineIdle();
    public void OnRefresh() => player.SetSpineIdle();

    public void OnUpdate(float deltaTime)
    {
        player.StateMachine!.TryGetNode<PlayerCharState_Move>()!.StepOffLadder(player.RealSpeed * deltaTime);
        player.StepToHand(deltaTime);
    }
}
