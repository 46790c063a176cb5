using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A drone hovers where it is.</summary>
public sealed class DroneCharState_Idle : IStateNode
{
    const string Idle = "idle";

    DroneCharState drone = null!;

    public void OnCreate(StateMachine machine) => drone = (DroneCharState)machine.Owner!;

    public void OnEnter() => drone.SetAnimatorAnim(Idle, 1);

    /// <summary>Shows the drone hovering again. A shot that gives it another body makes it hover at once, and plays its own animation after that.</summary>
    public void OnRefresh()
    {
        if (drone.animator?.State?.Name != Idle) OnEnter();
    }
}
