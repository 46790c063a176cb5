using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The end of a run on a test map.</summary>
public sealed class UIBattleDebugResultPanel : UIPanelBase
{
    [Child("goAnim")] AnimEventRelease animEvent = null!;
    [Child] MButton btnClose = null!;

    public override string PrefabPath => "Battle/Result/UIBattleDebugResultPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btnClose, () =>
        {
            BattleManager.Instance.ExitBattle();
            CloseSelfPanel();
        });
    }

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_testMapDefeat");
        animEvent.SetOnEvent("showBtn2", static () => AudioMgr.Instance.PlaySound("ui_testMapButton"));
    }

    public override void OnClose() { }
}
