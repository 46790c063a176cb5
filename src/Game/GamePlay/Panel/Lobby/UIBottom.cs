/*
 * Places the lobby's bottom bar through its prefab and group; UIMain closes it when a battle
 * starts.
 */
namespace GamePlay.Panel.Lobby;

/// <summary>The lobby's tabs.</summary>
public sealed class UIBottom : UIPanelBase
{
    public override string PrefabPath => "Main/UIBottom";
    public override EUIGroupType UIGroupType => EUIGroupType.MainBottom;
    public override bool NoPauseOther => true;

    public override void Awake() { }
    public override void OnOpen(object[] args) { }
    public override void OnClose() { }
}
