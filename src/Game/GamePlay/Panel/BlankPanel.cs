namespace GamePlay.Panel;

/// <summary>A screen that has yet to be drawn: it closes itself as it opens, and whoever waits for that goes on.</summary>
public abstract class BlankPanel : UIPanelBase
{
    public override string PrefabPath => "Common/Blank";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake() { }
    public override void OnOpen(object[] args) => CloseSelfPanel();
    public override void OnClose() { }
}
