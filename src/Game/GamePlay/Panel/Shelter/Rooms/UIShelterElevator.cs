using Engine.Animation;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The lift of a floor. Whoever arrives leaves it before others get in, one after the other.</summary>
public sealed class UIShelterElevator : Component
{
    const float PassengerTime = 0.5f, DoorTime = 1, RideTime = 1;

    public Animator animator = null!;
    public AnimEventRelease animEvent = null!;

    readonly Queue<UIShelterRefugee> waitEnterList = new(), waitExitList = new();

    /// <summary>Behind the closed door.</summary>
    readonly List<UIShelterRefugee> waitSendList = [];

    /// <summary>The lift's waits end with this room.</summary>
    UIShelterRoom room = null!;
    EState curState;
    Timer? timer;

    /// <summary>"idleEnter": the door stands open, and nobody comes.</summary>
    enum EState { close, animing, entering, idleEnter }

    public void SetRoom(UIShelterRoom room) => this.room = room;

    public void TryCallEnter(UIShelterRefugee refugee)
    {
        waitEnterList.Enqueue(refugee);
        if (curState == EState.close) StartOpen();
        else if (curState == EState.idleEnter) NextRefugee();
    }

    /// <summary>Somebody arrives. An open door closes before it opens for him.</summary>
    public void TryCallExit(UIShelterRefugee refugee)
    {
        waitExitList.Enqueue(refugee);
        if (curState == EState.close) StartOpen();
    }

    /// <summary>Listens to the door anew: the handlers go each time that the lift is switched off.</summary>
    protected override void OnEnabled()
    {
        animEvent.SetOnEvent("openFinish", OnOpenFinish);
        animEvent.SetOnEvent("closeFinish", OnCloseFinish);
    }

    void StartOpen() => Move("open");
    void StartClose() => Move("close");

    void Move(string door)
    {
        curState = EState.animing;
        animator.Play(door);
    }

    void OnOpenFinish() => NextRefugee();

    void NextRefugee()
    {
        timer?.Destroy();
        curState = EState.entering;
        if (waitExitList.TryPeek(out UIShelterRefugee? arrived))
        {
            arrived.FadeIn();
            Wait(PassengerTime, () =>
            {
                waitExitList.Dequeue().StartMoveInRoom();
                NextRefugee();
            });
        }
        else if (waitEnterList.TryPeek(out UIShelterRefugee? waiting))
        {
            waiting.FadeOut();
            Wait(PassengerTime, () =>
            {
                waitSendList.Add(waitEnterList.Dequeue());
                NextRefugee();
            });
        }
        else
        {
            curState = EState.idleEnter;
            Wait(DoorTime, StartClose);
        }
    }

    void Wait(float seconds, Action then) => timer = room.StartSingleTimer(seconds, () =>
    {
        timer = null;
        then();
    });

    void OnCloseFinish()
    {
        curState = EState.close;
        room.StartSingleTimer(RideTime, Send);
        if (waitEnterList.Count > 0 || waitExitList.Count > 0) StartOpen();
    }

    void Send()
    {
        foreach (UIShelterRefugee refugee in waitSendList) refugee.SendToTargetElevator();
        waitSendList.Clear();
    }
}
