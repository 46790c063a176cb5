namespace GamePlay.Panel;

/// <summary>What stands behind the start until the lobby opens.</summary>
public sealed class UIDefaultBg : UIPanelBase
{
    public override string PrefabPath => "UIDefaultBg";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    public override void Awake() => BindItem<UIUserId>("UIUserId");
    public override void OnOpen(object[] args) { }
    public override void OnClose() { }
}
