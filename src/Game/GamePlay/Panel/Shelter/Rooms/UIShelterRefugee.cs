using ConfigData;
using Engine.Animation;
using Engine.Skeletons;
using Engine.Tweens;

namespace GamePlay.Panel;

/// <summary>Somebody who lives in the shelter. He stands about, walks through his room, and visits others, by lift too.</summary>
public sealed class UIShelterRefugee : Component
{
    /// <summary>Pixels a second.</summary>
    const float SPEED = 150;
    const float FadeTime = 0.5f, LongestIdle = 5, DoorWidth = 20;

    SkeletonRenderer skeleton = null!;

    /// <summary>The room where the refugee is: his waits end with it.</summary>
    UIShelterRoom curRoom = null!;

    /// <summary>The room to which the lift takes the refugee.</summary>
    UIShelterRoom? targetRoom;

    /// <param name="room">Where the refugee moves in.</param>
    /// <param name="who">Whom the player knows him as.</param>
    public void Init(UIShelterRoom room, Survivor.Data who)
    {
        curRoom = room;
        skeleton = Owner.GetBelow<SkeletonRenderer>()!;
        if (PoolManager.Get(who.Prefab!, EPoolType.Main) is { } model)
        {
            skeleton.Data = model.Get<SkeletonRenderer>()!.Data;
            PoolManager.Release(model);
        }
        skeleton.Alpha = 1;
        Owner.LocalPosition = Owner.LocalPosition with { X = GetRandomPosX() };
        StartIdle();
    }

    /// <summary>Lets go of the shelter: a refugee who waits for the next one must not hold this one.</summary>
    public void MoveOut()
    {
        curRoom = null!;
        targetRoom = null;
    }

    public void StartMoveInRoom() => Walk(GetRandomPosX(), StartIdle);

    /// <summary>Called when the lift has brought the refugee, still unseen, to the other floor.</summary>
    public void SendToTargetElevator()
    {
        SetFace(EFaceSide.Left);
        Enter(targetRoom!);
        Owner.LocalPosition = Owner.LocalPosition with { Y = 0 };
        curRoom.goElevator.TryCallExit(this);
    }

    public void FadeIn() => Tween.Fade(skeleton, 1, FadeTime);
    public void FadeOut() => Tween.Fade(skeleton, 0, FadeTime);

    protected override void OnDisabled()
    {
        Tween.Kill(Owner);
        if (skeleton.Exists()) Tween.Kill(skeleton);
    }

    void StartIdle()
    {
        skeleton.Play(0, "idle2", true);
        curRoom.StartSingleTimer(Dice.Looks.Float(1, LongestIdle), DecideWhereToGo);
    }

    void DecideWhereToGo()
    {
        if (!Likely(Constants.SHELTER_MOVE_SAME_ROOM_RATIO))
        {
            UIShelterRoom? next = Likely(Constants.SHELTER_MOVE_SAME_FLOOR_RATIO) ? curRoom.GetSameFloorRoom() : curRoom.GetOtherRoom();
            if (next != null && next.goElevator != curRoom.goElevator)
            {
                targetRoom = next;
                StartMoveToElevator();
                return;
            }
            if (next != null) Enter(next);
        }
        StartMoveInRoom();
    }

    void StartMoveToElevator()
    {
        float door = curRoom.imgRoad.Owner.ToLocal(curRoom.goElevator.Owner.Position).X;
        Walk(door + Dice.Looks.Float(-DoorWidth, DoorWidth), () =>
        {
            skeleton.Play(0, "idle2", true);
            curRoom.goElevator.TryCallEnter(this);
        });
    }

    void Walk(float x, Action onArrive)
    {
        float from = Owner.LocalPosition.X;
        skeleton.Play(0, "run", true);
        SetFace(x > from ? EFaceSide.Right : EFaceSide.Left);
        Tween.MoveLocal(Owner, new(x, Tween.Free), MathF.Abs(x - from) / SPEED).Ease(Ease.Linear).OnComplete(onArrive);
    }

    /// <summary>Lets the refugee go on in a room from where he stands.</summary>
    void Enter(UIShelterRoom room)
    {
        curRoom = room;
        Owner.SetParent(room.imgRoad.Owner);
    }

    float GetRandomPosX() => Dice.Looks.Float(-curRoom.imgRoad.Width / 2, curRoom.imgRoad.Width / 2);

    void SetFace(EFaceSide side) => skeleton.ScaleX = side == EFaceSide.Right ? -1 : 1;

    static bool Likely(float ratio) => ratio >= Dice.Looks.Unit();
}
