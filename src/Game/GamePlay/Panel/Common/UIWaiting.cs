namespace GamePlay.Panel;

/// <summary>Keeps the player from touching anything while the game waits for an answer from outside. Whoever opened it closes it.</summary>
public class UIWaiting : UIPanelBase
{
    public override string PrefabPath => "UIWaiting";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 18000;

    /// <summary>Runs the action as soon as the cover is up.</summary>
    public static void Show(Action? action) => WaitTime(0, action);

    /// <summary>Runs the action as soon as the cover is up. After some seconds the cover goes by itself.</summary>
    public static void WaitTime(int seconds, Action? action) => UIManager.Instance.OpenPanelSync<UIWaiting>(new OpenData(action, seconds));

    public override void OnOpen(object[] args)
    {
        if (args is not [OpenData(var action, var seconds)]) return;
        if (action != null)
        {
            Log.Info("UIWaiting Invoke");
            action();
        }
        if (seconds > 0) StartSingleTimer(seconds, CloseSelfPanel);
    }

    public override void OnClose() { }

    /// <param name="action">Runs at once.</param>
    /// <param name="seconds">After them the cover goes by itself; 0 leaves that to whoever opened it.</param>
    public readonly record struct OpenData(Action? action, int seconds);
}
