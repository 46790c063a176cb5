using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot looks at its target; its skill does the rest.</summary>
public sealed class RobotCharState_Attack : IStateNode
{
    RobotCharState robot = null!;

    public void OnCreate(StateMachine machine) => robot = (RobotCharState)machine.Owner!;

    public void OnEnter()
    {
        if (robot.target is { } target) robot.SetFaceSide(robot.GetPosition().X < target.GetPosition().X ? EFaceSide.Right : EFaceSide.Left);
    }
}
