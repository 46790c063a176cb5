/*
 * Starts a drone's state machine and passes on to idle from within OnEnter, by way of
 * OnBornFinish.
 */
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A drone is there at once.</summary>
public sealed class DroneCharState_Born : IStateNode
{
    DroneCharState drone = null!;

    public void OnCreate(StateMachine machine) => drone = (DroneCharState)machine.Owner!;

    public void OnEnter() => drone.OnBornFinish();
}
