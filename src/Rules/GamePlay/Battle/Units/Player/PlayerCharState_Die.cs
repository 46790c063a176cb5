using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A hero is dead, perhaps not for good.</summary>
public sealed class PlayerCharState_Die : IStateNode
{
    PlayerCharState player = null!;

    public void OnCreate(StateMachine machine) => player = (PlayerCharState)machine.Owner!;
    public void OnEnter() => player.ShowDeath();
}
