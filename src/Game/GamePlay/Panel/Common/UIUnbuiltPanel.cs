namespace GamePlay.Panel;

/// <summary>A screen that has yet to be built: it closes as soon as it is opened.</summary>
public abstract class UIUnbuiltPanel : UIPanelBase
{
    public override string PrefabPath => "Common/UIUnbuiltPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake() { }
    public override void OnOpen(object[] args) => CloseSelfPanel();
    public override void OnClose() { }
}
