using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Holds the battle. Here the player can leave it, without any reward.</summary>
public sealed class UIBattlePausePanel : UIPanelBase
{
    [Child] SceneObject goTrophies = null!, goBatteries = null!;
    [Child] Text txtTrophies = null!, txtLoss = null!;
    [Child] MButton btnExit = null!, btnContinue = null!, goMask = null!;
    [Child] DeviceSwitches switches = null!;

    public override string PrefabPath => "Battle/Pause/UIBattlePausePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;

    public override void Awake()
    {
        BindClick(btnExit, OnClickExit);
        BindClick(btnContinue, CloseSelfPanel);
        BindClick(goMask, CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        switches.Refresh();
        int price = BattleManager.Instance is { inBattle: true, battleType: EBattleType.PVP } ? RobotDataManager.PriceOfDefeat : 0;
        goTrophies.SetActive(price != 0);
        txtTrophies.Content = price.ToString(CultureInfo.InvariantCulture);
        // Whoever falls, or gives up then, still gets his experience.
        TellLoss(txtLoss, "UIBattlePause5", "UIBattlePause6");
        goBatteries.SetActive(BattleManager.Instance is { inBattle: true } battle && battle.GetModule<PVEManager>() is { CanFlyHome: true });
    }

    /// <summary>What is lost to whoever gives up. The survivors whom he has sent to the ship get home only with him.</summary>
    internal static void TellLoss(Text text, string loot = "UIBattlePause3", string lootAndSurvivors = "UIBattlePause4")
    {
        int survivors = BattleManager.Instance.units?.GetPlayerChar()?.data.SurvivorNum ?? 0;
        if (survivors > 0) Utils.SetLang(text, lootAndSurvivors, survivors.ToString(CultureInfo.InvariantCulture));
        else Utils.SetLang(text, loot);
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
