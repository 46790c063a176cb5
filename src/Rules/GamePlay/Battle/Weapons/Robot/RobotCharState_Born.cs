using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot is there at once.</summary>
public sealed class RobotCharState_Born : IStateNode
{
    RobotCharState robot = null!;
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => (this.machine, robot) = (machine, (RobotCharState)machine.Owner!);

    public void OnEnter()
    {
        robot.SetPosition((Vector2)machine.GetBlackboardValue(RobotCharState.SM_KEY_BORN_POS)!);
        robot.OnBornFinish();
    }
}
