using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot looks at its target; its skill does the rest.</summary>
public sealed class RobotCharState_Attack : IStateNode
{
    RobotCharState robot = null!;

    public void OnCreate(StateMachine machine) => robot = (RobotCharState)machine.Owner!;

    public void OnEnter() => robot.FaceTarget();
    public void OnUpdate(float deltaTime) => robot.FaceTarget(HelperCharState.Past);
}
