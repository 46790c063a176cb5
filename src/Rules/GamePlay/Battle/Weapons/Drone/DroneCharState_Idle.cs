using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A drone hovers where it is.</summary>
public sealed class DroneCharState_Idle : IStateNode
{
    DroneCharState drone = null!;

    public void OnCreate(StateMachine machine) => drone = (DroneCharState)machine.Owner!;

    public void OnEnter() => drone.SetAnimatorAnim("idle", 1);
}
