using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot falls apart. One that carries a bomb swells before, and the bomb goes off.</summary>
public sealed class RobotCharState_Die : IStateNode
{
    const string FallApart = "die1", Swell = "die2";

    RobotCharState robot = null!;

    public void OnCreate(StateMachine machine) => robot = (RobotCharState)machine.Owner!;

    public void OnEnter()
    {
        robot.collider!.Enabled = false;
        robot.SetSpineAnim(0, robot.IsDeadBomb ? Swell : FallApart, false);
    }

    public void OnSpineComplete(string animName)
    {
        if (animName == FallApart)
        {
            robot.OnRelease();
        }
        else if (animName == Swell)
        {
            robot.summoner?.OnDeadEvent(robot);
            robot.SetSpineAnim(0, FallApart, false);
        }
    }
}
