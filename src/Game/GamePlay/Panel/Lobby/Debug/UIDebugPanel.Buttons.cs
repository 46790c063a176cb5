using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

// The buttons that need no number.
public sealed partial class UIDebugPanel
{
    readonly List<ButtonInfo> btnInfoList =
    [
        new("GMdesc39", static () => MoneyManager.Instance.AddMoney(MoneyType.WashStone, 1000, ItemTransactionPlacement.gm)),
        new("GMdesc40", static () => AccountManager.Instance.PlayerLv++),
        new("GMdesc41", static () => AccountManager.Instance.PlayerLv--),
        new("GMdesc42", static () => AccountManager.Instance.PlayerExp += 50),
        new("GMdesc43", static () => CharState.SHOW_PLAYER_HIT_NUM = !CharState.SHOW_PLAYER_HIT_NUM,
            static () => CharState.SHOW_PLAYER_HIT_NUM ? "GMdesc43" : "GMdesc44"),
        new("GMdesc45", KillHero),
        new("GMdesc46", WinBattle),
        new("GMdesc47", ResetPartLevels),
        new("GMdesc48", ResetShelter),
        new("GMdesc38", static () => ShelterManager.Instance.ResetConditionReward()),
        new("GMdesc49", TakeOffStones),
        new("GMdesc50", static () => ShopManager.Instance.OnPassDays(1, sameWeek: false, sameMonth: false)),
        new("重置体力基金", LevelPassManager.RestartPowerFund),
        new("GMdesc51", static () => SurvivorManager.Instance.Clear()),
        new("GMdesc52", ForgetPurchases),
        new("GMdesc53", DeletePreferences),
        new("重置自动弹窗\n(章节/三日/宝箱)", ForgetOffers),
        new("GMdesc19", static () => Forget(WeaponManager.Instance.LevelDic)),
        new("GMdesc20", static () => Forget(WeaponManager.Instance.ModDic)),
        new("GMdesc21", ShowStats),
        new("GMdesc22", static () => Hero?.bagState.AddMoney((int)EBattleMoneyId.Silver, 50, true)),
        new("GMdesc23", static () => OfferCards(new(isNewSkill: true, 0, fromDebug: true))),
        new("GMdesc24", static () => OfferCards(new(isNewSkill: false, (int)EBattleMoneyId.SkillUpgrade4, fromDebug: true))),
        new("GMdesc25", static () => Hero?.ModResource(new(50, 0))),
        new("GMdesc26", RepeatTutorials),
        new("GMdesc27", static () => RedDotMgr?.DebugShowAllInfo()),
        new("GMdesc28", SwitchLanguage, static () => IsChinese ? "GMdesc28" : "GMdesc29"),
        new("GMdesc30", UIDebugLog.Toggle),
        new("GMdesc31", NextMissions),
        new("GMdesc32", static () => StartMission(1)),
        new("GMdesc33", static () => StartMission(2)),
        new("GMdesc34", static () => StartMission(11)),
        new("GMdesc35", static () => StartMission(10)),
        new("GMdesc36", static () => TaskManager.Instance.ResetTask(ETaskSystem.DailyTask)),
        new("GMdesc37", static () => PowerManager.Instance.QuickPatrolTimes = 0),
        new("重置骰子活动\n(时间不重置)", static () => DiceGameManager.Instance.ReOpen()),
        new("测试TopTip", static () => UITopTip.Show($"{Random.Shared.Next(10000, 99999)}")),
        new("重置光束师礼包", static () => ActivityManager.Instance.DebugResetDavuvazuriGift()),
        new("重置难度记录", ForgetFirstPurchase),
        new("难度详情", static () => Open?.goDiff.SetActive(true)),
        new("模拟pvp次数", MatchSimulation.Run),
    ];

    static UIDebugPanel? Open => UIManager.Instance.GetOpenPanel<UIDebugPanel>();
    static bool IsChinese => LocalizationManager.CurrentLanguageType == LanguageType.ChineseSimplified;

    static void ResetPartLevels()
    {
        EquipManager.Instance.equipPartLvs.Clear();
        EquipManager.Instance.Save();
        foreach (EEquipPart part in EquipManager.PartList) MessageCenter.Announce(MessageConst.UIEquipPartLvUp, part);
        MessageCenter.Announce(MessageConst.EquipPartNumericalChanged, EEquipPart.All);
    }

    static void ResetShelter()
    {
        ShelterManager.Instance.ResetShelterLv();
        foreach (int room in ConfigData.Shelter.Keys) MessageCenter.Announce(MessageConst.UIShelterUpgradeFinish, room);
    }

    static void TakeOffStones()
    {
        StoneManager.Instance.ResetDressedStone();
        MessageCenter.Announce(MessageConst.StoneDataChanged, true);
        MessageCenter.Announce(MessageConst.UIStonDataChange, true);
    }

    static void Forget<T>(Dictionary<int, T> ofWeapons)
    {
        ofWeapons.Clear();
        WeaponManager.Instance.Save();
        NumericalManager.Instance.ReCalc(MessageCenter.NoArgs);
    }

    static void ForgetPurchases()
    {
        PurchaseManager.Instance.ClearAllCard();
        RewardVideoManager.Instance.AnyIAP = false;
        RewardVideoManager.Instance.InterstitialSkipShowCount = 0;
    }

    static void ForgetOffers()
    {
        ShopManager.Instance.DebugResetChapterPack();
        ActivityManager.Instance.ForgetCombatSupplies();
        PurchaseManager.OpenedGift3D = false;
    }

    static void ForgetFirstPurchase()
    {
        RewardVideoManager.Instance.AnyIAP = false;
        RewardVideoManager.Instance.FirstIAPChapterId = -1;
    }

    static void NextMissions()
    {
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.ModTask)) ModTaskManager.Instance.NextModTaskGroup(false);
    }

    static void DeletePreferences()
    {
        Preferences.DeleteAll();
        Preferences.Save();
        App.Quit();
    }

    static void RepeatTutorials()
    {
        GuideMgr.Instance.ClearAllGuide();
        GuideMgr.Instance.Init();
    }

    static void ShowStats()
    {
        if (Open is not { } panel) return;
        panel.txtNumDetail.Content = NumericalManager.Instance.ShowDetail();
        panel.goNumDetail.SetActive(true);
    }

    static void SwitchLanguage() => LocalizationManager.SwitchLanguage(IsChinese ? LanguageType.English : LanguageType.ChineseSimplified);
}
