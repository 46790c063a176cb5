using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

// What the player can do at the end of a run.
public sealed partial class UIBattleResultPanel
{
    /// <summary>The double video was watched.</summary>
    bool isDouble;

    /// <summary>The hero was dead and has left by the full battery gauge.</summary>
    bool isBattery;

    /// <summary>The battle is left; further touches do nothing.</summary>
    bool exited;

    void ShowOffers(bool isHome)
    {
        int doubles = ChapterManager.Instance.ResultDoubleCount, allDoubles = Constants.CHAPTER_REWARD_DOUBLE_COUNT;
        bool canDouble = doubles >= 1 && allDoubles >= 1;
        btnDouble.Owner.SetActive(canDouble);
        if (canDouble) SDKManager.PreLoadVideoReward(ERewardVideoType.ChapterDoubleReward);
        Utils.SetLang(txtDoubleRemain, "UIBattleResult3", Text(doubles), Text(allDoubles));

        goBottom2.SetActive(!isHome);
        int allRevives = player.data.MoreRevive + ABConfig.battleVideoReviveCount.Count, revives = allRevives - player.data.VideoRevive;
        bool canRevive = !isHome && revives > 0;
        if (canRevive) SDKManager.PreLoadVideoReward(ERewardVideoType.Revive);
        btnRevive.Owner.SetActive(canRevive && battleManager.battleType == EBattleType.PVE);
        Utils.SetLang(txtReviveRemain, "UIEdit6", Text(revives), Text(allRevives));
        btnGiveUp.Owner.SetActive(!openData.batteryFull);
        btnExfiltrate.Owner.SetActive(openData.batteryFull);
        goFailQuitHint.SetActive(!isHome && openData.batteryFull);
        // Whoever follows the hero only gets home if he stands up again.
        int followers = btnRevive.Owner.IsOn ? player.data.SurvivorNum : 0;
        Utils.SetLang(goFailQuitHint.Get<Text>()!, followers > 0 ? "UIBattleBattery7" : "UIBattleResult8", Text(followers));
        ShowLoss(!isHome, btnRevive.Owner.IsOn || openData.batteryFull);
        goNoAd.SetActive(canDouble || canRevive);

        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Whoever closes the game leaves as by the button there, and has what it gives, even before all of it has flown. False while his loot could
    /// still be saved: then only who is sure leaves.
    /// </summary>
    public bool Leave(bool isSure)
    {
        bool givesUp = goBottom2.IsOn && (isSure || !btnRevive.Owner.IsOn && !btnExfiltrate.Owner.IsOn);
        bool isHome = openData.isWin || openData.isBattery || isBattery;
        if (!isHome && !givesUp) return isSure;
        AccountManager.Instance.HoldsLevels = true;
        if (isHome)
        {
            if (!animator.Enabled) StartExchange();
            goPlacedRoot.SkipFlights(goReward);
            OnClickGet();
        }
        else OnClickGiveUp();
        return true;
    }

    void OnClickGet()
    {
        if (exited) return;
        exited = true;
        goReward.GetAllReward(isDouble, survivorNum > 0 ? player.data.SurvivorRescuedList : []);
        TaskManager.Instance.DoneTaskType(ETaskType.RescueSurvivor, survivorNum, true);
        MessageCenter.Broadcast(MessageConst.BattleGetReward, [battleManager.data.ChapterId]);
        ReportExit();
        battleManager.ExitBattle();
    }

    void OnClickDouble() => SDKManager.ShowRewardVideo(isWatched =>
    {
        if (!isWatched || !isOpen || exited || isDouble) return;
        ChapterManager.Instance.ResultDoubleCount--;
        isDouble = true;
        goReward.ShowDouble();
        btnDouble.Owner.SetActive(false);
        goNoAd.SetActive(false);
    }, ERewardVideoType.ChapterDoubleReward);

    void OnClickGiveUp()
    {
        if (exited) return;
        exited = true;
        MessageCenter.Broadcast(MessageConst.BattleGiveUp, MessageCenter.NoArgs);
        ReportExit();
        MoneyManager.Instance.AddMoney(MoneyType.Exp, Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, ItemTransactionPlacement.battle_result);
        // Whom nothing could save has read it here.
        bool isTold = goKept.IsOn;
        battleManager.ExitBattle();
        // At the edge, as the lobby may open with a new level or a crate of supplies.
        if (!isTold) UITopTip.Show(Utils.FormatLanguage("UIBattleResult20", Constants.BATTLE_ADD_PLAYER_EXP_PREFAB));
    }

    void OnClickExfiltrate()
    {
        isBattery = true;
        // The mod of a mission that he has done just before he fell lies beside him.
        battleManager.GetModule<BattleModTaskManager>()!.BringPrize();
        ShowBag((PlayerBagState)player.bagState);
        goBottom2.SetActive(false);
        goReward.SetActive(true);
        ShowHead("UIBattleResult9b", true);
        StartExchange();
    }

    void OnClickRevive() => SDKManager.ShowRewardVideo(isWatched =>
    {
        if (!isWatched || !isOpen || exited || isBattery) return;
        battleManager.IsFinish = false;
        player.Revive(true);
        CloseSelfPanel();
    }, ERewardVideoType.Revive);

    void ReportExit()
    {
        SDKManager.TriggerInterstitial(InterstitialType.GameFinish, static _ => { });
        SDKManager.Track(openData.isWin ? "win" : openData.isBattery || isBattery ? "battery" : "fail");
    }
}
