namespace GamePlay.Panel;

/// <summary>A window of the publisher's: it lies over everything, at any moment, and a battle stands still behind it.</summary>
public abstract class UIPublisherPanel : UIPanelBase
{
    readonly TaskCompletionSource<bool> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 20010;
    public override bool NoPauseOther => true;
    public override bool HoldsBattle => true;

    /// <summary>What the player says to the window's question.</summary>
    public Task<bool> Answered => answer.Task;

    public override void OnOpen(object[] args) { }

    /// <summary>Closed without an answer, it says no.</summary>
    public override void OnClose() => answer.TrySetResult(false);

    protected void Answer(bool isYes)
    {
        answer.TrySetResult(isYes);
        CloseSelfPanel();
    }
}
