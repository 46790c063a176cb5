using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A drone flies straight to where it wants to be, through walls and floors.</summary>
public sealed class DroneCharState_Move : IStateNode
{
    /// <summary>The distance to its place within which the drone has arrived.</summary>
    public const float Arrived = 0.2f;

    DroneCharState drone = null!;

    public void OnCreate(StateMachine machine) => drone = (DroneCharState)machine.Owner!;

    public void OnEnter() => drone.SetAnimatorAnim("run", 1);

    public void OnUpdate(float deltaTime)
    {
        drone.FlyTo(drone.moveToPos, drone.FlySpeed * deltaTime);
        if (Vector2.Distance(drone.GetPosition(), drone.moveToPos) <= Arrived) drone.StartIdle();
    }
}
