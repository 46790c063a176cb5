using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Holds the battle. Here the player can leave it, without any reward.</summary>
public sealed class UIBattlePausePanel : UIPanelBase
{
    [Child] SceneObject goTrophies = null!;
    [Child] Text txtTrophies = null!;
    DeviceSwitches switches = null!;

    public override string PrefabPath => "Battle/Pause/UIBattlePausePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;

    public override void Awake()
    {
        switches = new(MComponent);
        MComponent.GetComp<MButton>("btnExit", OnClickExit);
        MComponent.GetComp<MButton>("btnContinue", CloseSelfPanel);
        MComponent.GetComp<MButton>("goMask", CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        switches.Refresh();
        int price = BattleManager.Instance is { inBattle: true, battleType: EBattleType.PVP } ? RobotDataManager.PriceOfDefeat : 0;
        goTrophies.SetActive(price != 0);
        txtTrophies.Content = price.ToString(CultureInfo.InvariantCulture);
    }

    public override void OnClose() { }

    void OnClickExit()
    {
        if (BattleManager.Instance is { inBattle: true } battle)
        {
            SDKManager.TriggerInterstitial(InterstitialType.GameFinish, static _ => { });
            SDKManager.Track("exit");
            battle.GetModule<PVPManager>()?.GiveUp();
            battle.ExitBattle();
        }
        CloseSelfPanel();
    }
}
