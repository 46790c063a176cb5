namespace GamePlay.Panel;

/// <summary>Keeps the player from touching anything while the game waits for an answer from outside. Whoever opened it closes it.</summary>
public class UIWaiting : UIPanelBase
{
    public override string PrefabPath => "UIWaiting";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 18000;

    /// <summary>Runs the action as soon as the cover is up.</summary>
    public static void Show(Action? action) => UIManager.Instance.OpenPanelSync<UIWaiting>(action!);

    /// <summary>The same, but after some seconds the cover goes by itself.</summary>
    public static void WaitTime(int seconds, Action? action) => UIManager.Instance.OpenPanelSync<UIWaiting>(action!, seconds);

    public override void Awake() { }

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
