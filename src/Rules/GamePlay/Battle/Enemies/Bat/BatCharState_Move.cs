using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A bat weaves from side to side above her prey, or where she was born.</summary>
public sealed class BatCharState_Move : IStateNode
{
    const float Arrived = 0.1f;

    BatCharState bat = null!;

    /// <summary>Around which place she last chose where to go; null to choose anew.</summary>
    Vector2? lastTargetPos;
    Vector2 patrolPos;
    EFaceSide patrolSide = Dice.Play.Int(0, 2) == 0 ? EFaceSide.Left : EFaceSide.Right;

    public void OnCreate(StateMachine machine) => bat = (BatCharState)machine.Owner!;

    public void OnEnter()
    {
        bat.SetSpineAnim(0, bat.runAnimName, true);
        RefreshPatrolPos();
    }

    public void OnRefresh() => RefreshPatrolPos();

    public void OnUpdate(float deltaTime)
    {
        Vector2 place = bat.GetPosition(), way = patrolPos - place;
        float distance = way.Length(), step = bat.RealSpeed * deltaTime;
        bat.MoveDir = distance > 0.00001f ? way / distance : Vector2.Zero;
        bat.SetPosition(distance > step ? place + bat.MoveDir * step : patrolPos);
        if (MathF.Abs(way.X) > Arrived) bat.SetFaceSide(way.X > 0 ? EFaceSide.Right : EFaceSide.Left);
        if (distance - step > Arrived) return;
        lastTargetPos = null;
        RefreshPatrolPos();
    }

    public void OnExit() => bat.MoveDir = Vector2.Zero;

    void RefreshPatrolPos()
    {
        bool isHunting = bat.target is { dead: false };
        Vector2 around = isHunting ? bat.target!.GetPosition() : bat.bornPos;
        if (lastTargetPos is { } last && Vector2.Distance(around, last) <= Arrived) return;
        lastTargetPos = around;
        patrolSide = Utils.Back(patrolSide);
        float aside = Dice.Play.Float(1, 2);
        patrolPos = around + new Vector2(patrolSide == EFaceSide.Right ? aside : -aside, isHunting ? bat.flyHeight : 0);
    }
}
