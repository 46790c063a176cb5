/*
 * Shows the player's current chapter and starts a normal PVE battle in it when the play button is
 * clicked.
 */
using Engine.UI;
using GamePlay.Panel.Battle;

namespace GamePlay.Panel.Lobby;

/// <summary>The lobby: the player's chapter, and the way into it.</summary>
public sealed class UIMain : UIPanelBase
{
    public override string PrefabPath => "Main/UIMain";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    public override void Awake() => MComponent.GetComp<MButton>("btnPlay", OnPlay);

    public override void OnOpen(object[] args) =>
        MComponent.GetComp<Text>("txtLevel")!.Content = Utils.FormatLanguage("mapName", ChapterManager.Instance.ChapterId);

    public override void OnClose() { }

    void OnPlay()
    {
        // The bottom bar is a panel of its own, so it has to be closed separately before the
        // loading screen opens.
        ClosePanel<UIBottom>();
        CloseSelfPanel();
        OpenPanel<UILoadBattlePanel>(ChapterManager.Instance.ChapterId, Constants.PLAYER_BORN_ID, EDiff.Normal, EBattleType.PVE);
    }
}
