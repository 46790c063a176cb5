using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A window of the publisher's: it lies over everything, at any moment, and a battle stands still behind it.</summary>
public abstract class UIPublisherPanel : UIPanelBase
{
    TaskCompletionSource<bool>? answer;
    bool hasPaused;

    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 20010;
    public override bool NoPauseOther => true;
    public override bool HoldsBattle => true;

    /// <summary>Whoever waits for an answer gives its source as the first argument.</summary>
    public override void OnOpen(object[] args)
    {
        answer = args is [TaskCompletionSource<bool> source, ..] ? source : null;
        hasPaused = BattleManager.Instance is { inBattle: true, IsPause: false };
        if (hasPaused) BattleManager.Instance.Pause();
    }

    /// <summary>Closed without an answer, it says no.</summary>
    public override void OnClose()
    {
        answer?.TrySetResult(false);
        if (hasPaused) BattleManager.Instance.ResumeUnlessHeld();
    }

    protected void Answer(bool isYes)
    {
        answer?.TrySetResult(isYes);
        CloseSelfPanel();
    }
}
