using ConfigData;
using Engine.Animation;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Presents a boss. Opened with his <see cref="Character"/> row.</summary>
public sealed class UIBossComingPanel : UIPanelBase
{
    [Child] Animator animator = null!;
    [Child("animator")] AnimEventRelease animEvent = null!;
    [Child] Text txtName = null!, txtDesc = null!;
    [Child] UISpineItem skeBoss = null!;
    [Child] MButton btnMask = null!;

    public override string PrefabPath => "Battle/BossComing/UIBossComingPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;
    public override bool EndsByItself => true;

    public override void Awake()
    {
        BindClick(btnMask, Finish);
    }

    public override void OnOpen(object[] args)
    {
        btnMask.Interactable = false;
        Character.Data boss = (Character.Data)args[0];
        skeBoss.SetSpine(boss.SpineAsset!);
        skeBoss.Stand();
        Utils.SetLang(txtName, boss.Name!);
        Utils.SetLang(txtDesc, boss.Desc!);
        animEvent.SetOnEvent("idle_start", () => btnMask.Interactable = true);
        animEvent.SetOnEvent("idle_end", Finish);
        animEvent.SetOnEvent("finish", CloseSelfPanel);
    }

    public override void OnClose()
    {
        if (BattleManager.Instance.inBattle) MapObj.Instance?.goHandIn?.OnBossSeen();
    }

    void Finish()
    {
        btnMask.Interactable = false;
        animator.Play("die");
    }
}
