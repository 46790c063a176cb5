using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A bat weaves from side to side above her prey, or where she was born.</summary>
public sealed class BatCharState_Move : IStateNode
{
    const float Arrived = 0.1f;

    BatCharState bat = null!;

    Vector2 patrolPos;
    EFaceSide patrolSide = Dice.Play.Int(0, 2) == 0 ? EFaceSide.Left : EFaceSide.Right;

    /// <summary>How far beside her prey the bat flies.</summary>
    float aside;

    public void OnCreate(StateMachine machine) => bat = (BatCharState)machine.Owner!;

    public void OnEnter()
    {
        bat.SetSpineAnim(0, bat.runAnimName, true);
        CrossOver();
    }

    public void OnRefresh() => RefreshPatrolPos();

    public void OnUpdate(float deltaTime)
    {
        Vector2 place = bat.GetPosition(), way = patrolPos - place;
        float distance = way.Length(), step = bat.RealSpeed * deltaTime;
        bat.MoveDir = distance > 0.00001f ? way / distance : Vector2.Zero;
        bat.SetPosition(distance > step ? place + bat.MoveDir * step : patrolPos);
        bat.TurnTo(way.X, Arrived);
        if (distance - step <= Arrived) CrossOver();
    }

    public void OnExit() => bat.MoveDir = Vector2.Zero;

    void CrossOver()
    {
        patrolSide = Utils.Back(patrolSide);
        aside = Dice.Play.Float(1, 2);
        RefreshPatrolPos();
    }

    /// <summary>Follows a prey that has run on: the bat stays on her way to the same side of it.</summary>
    void RefreshPatrolPos()
    {
        bool isHunting = bat.target is { dead: false };
        Vector2 around = isHunting ? bat.target!.GetPosition() : bat.bornPos;
        patrolPos = around + new Vector2(patrolSide == EFaceSide.Right ? aside : -aside, isHunting ? bat.flyHeight : 0);
    }
}
