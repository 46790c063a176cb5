namespace GamePlay.Panel;

/// <summary>Covers the game while the player's progress loads.</summary>
public sealed class UILoadingWaiting : UIPanelBase
{
    public override string PrefabPath => "UILoadingWaiting";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 18000;

    public override void Awake() => BindItem<UIUserId>("UIUserId");

    /// <summary>Takes an action to run at once, and the seconds after which the cover goes by itself; both may be missing.</summary>
    public override void OnOpen(object[] args)
    {
        if (args is [Action action, ..])
        {
            Log.Info("UIWaiting Invoke");
            action();
        }
        if (args is [_, int and > 0 and int seconds, ..]) StartSingleTimer(seconds, CloseSelfPanel);
    }

    public override void OnClose() { }
}
