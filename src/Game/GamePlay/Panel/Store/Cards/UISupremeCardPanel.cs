namespace GamePlay.Panel;

/// <summary>The card with all the comforts alone, for whoever wants one of them elsewhere.</summary>
public sealed class UISupremeCardPanel : UIPanelBase
{
    [Child] UISupremeCardItem supreme = null!;

    public override string PrefabPath => "UIVipCard/UISupremeCardPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args) => supreme.Init();

    public override void OnClose() { }
}
