using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot goes by road and ladder. With each decision it looks for the way anew; at its end it stands.</summary>
public sealed class RobotCharState_Move : IStateNode
{
    const string Run = "run";

    /// <summary>The length of the shortest way that leads anywhere.</summary>
    const float ShortestWay = 0.02f;

    readonly RoadWalk path = new();
    RobotCharState robot = null!;
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => (this.machine, robot) = (machine, (RobotCharState)machine.Owner!);

    public void OnEnter()
    {
        robot.SetSpineAnim(0, Run, true);
        OnRefresh();
    }

    public void OnRefresh()
    {
        path.Find(robot.charObj!.seeker!, robot.GetPosition(), (Vector2)machine.GetBlackboardValue(RobotCharState.SM_KEY_TO_POS)!);
        if (path.End is not { } end || Vector2.Distance(end, robot.GetPosition()) < ShortestWay) robot.companion.GiveUp();
    }

    public void OnUpdate(float deltaTime)
    {
        if (!robot.controlState.canMove) return;
        if (path.IsOver)
        {
            robot.StartIdle();
            return;
        }
        robot.SetPosition(path.Step(robot.GetPosition(), robot.RealSpeed * deltaTime, out Vector2 dir));
        robot.ShowStep(dir, Run);
        robot.Look(dir.X);
    }
}
