using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A drone goes: in a moment, or in a dive at its target, ever faster.</summary>
public sealed class DroneCharState_Die : IStateNode
{
    const float MAX_SPEED_DELTA = 3;

    /// <summary>Seconds in which its last shot is still seen.</summary>
    const float Fading = 0.1f;
    const float Reached = 0.3f;

    DroneCharState drone = null!;
    Timer? timer;
    float speedDelta = 1;
    bool isDiving;

    public void OnCreate(StateMachine machine) => drone = (DroneCharState)machine.Owner!;

    public void OnEnter()
    {
        if (drone.IsSuicideDive) return;
        timer = TimerMgr.Instance.AddSingleTimer(Fading, () =>
        {
            timer = null;
            drone.OnRelease();
        });
    }

    public void OnUpdate(float deltaTime)
    {
        if (timer != null) return;
        if (!drone.IsSuicideDive || drone.target is not { dead: false } target)
        {
            OnBomb();
            return;
        }
        // Not before: its last shot has an animation, too.
        if (!isDiving) drone.SetAnimatorAnim("dive", 1);
        isDiving = true;
        Vector2 aim = target.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        if (Vector2.Distance(drone.GetPosition(), aim) <= Reached)
        {
            OnBomb();
            return;
        }
        drone.FlyTo(aim, drone.RealSpeed * deltaTime * speedDelta);
        speedDelta = MathF.Min(speedDelta + 3 * deltaTime, MAX_SPEED_DELTA);
    }

    public void OnExit()
    {
        timer?.Destroy();
        timer = null;
    }

    /// <summary>Ends the dive.</summary>
    public void OnBomb() => drone.OnRelease();
}
