namespace GamePlay.Panel;

/// <summary>A question with buttons. It never closes itself: whoever asked does that. While one is open, further ones are dropped.</summary>
public class UIMessageBox : UIPanelBase
{
    [Child("goRoot")] UIMessageBoxItem item = null!;

    public override string PrefabPath => "MessageBox/UIMessageBox";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;

    /// <summary>The order of a message, over all that is open already: it may come by itself, and waits for an answer.</summary>
    public override int SortingOrder => 18500;

    public static void Open(UIMessageBoxItem.OpenData openData) => UIManager.Instance.OpenPanel<UIMessageBox>(openData);
    public override void OnOpen(object[] args) => item.Open((UIMessageBoxItem.OpenData)args[0]);
    public override void OnClose() => AudioMgr.Instance.PlaySound("ui_close");
}
