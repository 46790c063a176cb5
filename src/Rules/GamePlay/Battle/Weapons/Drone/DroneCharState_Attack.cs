using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A drone looks at its target; its skill does the rest.</summary>
public sealed class DroneCharState_Attack : IStateNode
{
    DroneCharState drone = null!;

    public void OnCreate(StateMachine machine) => drone = (DroneCharState)machine.Owner!;

    public void OnEnter() => drone.FaceTarget();
    public void OnUpdate(float deltaTime) => drone.FaceTarget(HelperCharState.Past);
}
