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
        TellLoss(txtLoss, false);
        goBatteries.SetActive(BattleManager.Instance is { inBattle: true } battle && battle.GetModule<PVEManager>() is { CanFlyHome: true });
    }

    /// <summary>Says what is lost to whoever gives up.</summary>
    internal static void TellLoss(Text text, bool isBeaten)
    {
        (string loss, int survivors) = GetLoss(isBeaten);
        Utils.SetLang(text, loss, survivors.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The text for it, and the number of survivors whom he has sent to the ship: they get home only with him.</summary>
    internal static (string Text, int Survivors) GetLoss(bool isBeaten)
    {
        PlayerCharState? hero = BattleManager.Instance.units?.GetPlayerChar();
        int survivors = hero?.data.SurvivorNum ?? 0;
        bool hasLoot = hero?.bagState is PlayerBagState { placedList.Count: > 0 };
        return (isBeaten, hasLoot, survivors) switch
        {
            (true, true, 0) => ("UIBattlePause3", 0),
            (true, true, _) => ("UIBattlePause4", survivors),
            (true, false, 0) => ("UIBattlePause8", 0),
            (true, false, _) => ("UIBattlePause9", survivors),
            (false, _, 0) => ("UIBattlePause5", 0),
            (false, _, _) => ("UIBattlePause6", survivors),
        };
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
