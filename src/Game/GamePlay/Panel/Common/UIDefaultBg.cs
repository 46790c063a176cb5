namespace GamePlay.Panel;

/// <summary>What stands behind the start until the lobby opens.</summary>
public sealed class UIDefaultBg : UIPanelBase
{
    [Child] UIUserId UIUserId { get; set; } = null!;

    public override string PrefabPath => "UIDefaultBg";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    public override void OnOpen(object[] args) { }
    public override void OnClose() { }
}
