using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

// The buttons that need no number. Those for a battle do nothing outside one.
public sealed partial class UIDebugPanel
{
    const int DeadlyHit = 100;

    readonly List<ButtonInfo> btnInfoList =
    [
        new("GMdesc39", static () => MoneyManager.Instance.AddMoney(MoneyType.WashStone, 1000, ItemTransactionPlacement.gm)),
        new("GMdesc40", static () => AccountManager.Instance.PlayerLv++),
        new("GMdesc41", static () => AccountManager.Instance.PlayerLv--),
        new("GMdesc42", static () => AccountManager.Instance.PlayerExp += 50),
        new("GMdesc43", static () => CharState.SHOW_PLAYER_HIT_NUM = !CharState.SHOW_PLAYER_HIT_NUM, static () => CharState.SHOW_PLAYER_HIT_NUM ? "GMdesc43" : "GMdesc44"),
        new("GMdesc45", KillHero),
        new("GMdesc46", WinBattle),
        new("GMdesc47", ResetPartLevels),
        new("GMdesc49", TakeOffStones),
        new("GMdesc51", static () => SurvivorManager.Instance.Clear()),
        new("GMdesc53", DeletePreferences),
        new("GMdesc19", static () => Forget(WeaponManager.Instance.LevelDic)),
        new("GMdesc20", static () => Forget(WeaponManager.Instance.ModDic)),
        new("GMdesc21", ShowStats),
        new("GMdesc22", static () => Hero?.bagState.AddMoney((int)EBattleMoneyId.Silver, 50, true)),
        new("GMdesc23", static () => OfferCards(new(isNewSkill: true, 0, fromDebug: true))),
        new("GMdesc24", static () => OfferCards(new(isNewSkill: false, (int)EBattleMoneyId.SkillUpgrade3, fromDebug: true))),
        new("GMdesc25", static () => Hero?.ModResource(new(50, 0))),
        new("GMdesc26", RepeatTutorials),
        new("GMdesc27", static () => RedDotMgr?.DebugShowAllInfo()),
        new("GMdesc28", SwitchLanguage, static () => IsChinese ? "GMdesc28" : "GMdesc29"),
        new("GMdesc30", UIDebugLog.Toggle),
        new("GMdesc37", static () => PowerManager.Instance.QuickPatrolTimes = 0),
        new("测试TopTip", static () => UITopTip.Show($"{Random.Shared.Next(10000, 99999)}")),
        new("难度详情", static () => Open?.goDiff.SetActive(true)),
    ];

    static UIDebugPanel? Open => UIManager.Instance.GetOpenPanel<UIDebugPanel>();
    static PlayerCharState? Hero => BattleManager.Instance.inBattle ? BattleManager.Instance.units.GetPlayerChar() : null;
    static bool IsChinese => LocalizationManager.CurrentLanguageType == LanguageType.ChineseSimplified;

    /// <summary>The battle has to run for this, so the tools close first.</summary>
    static void KillHero()
    {
        if (Hero is not { } hero) return;
        Open?.CloseSelfPanel();
        hero.ModResource(new() { hp = -hero.resource.hp - hero.resource.shield - DeadlyHit });
    }

    static void WinBattle()
    {
        if (!BattleManager.Instance.inBattle || BattleManager.Instance.GetModule<PVEManager>() is not { } battle) return;
        Open?.CloseSelfPanel();
        battle.Win();
    }

    /// <summary>The cards lie below the tools.</summary>
    static void OfferCards(UIBattleLearnPanel.Data offer)
    {
        if (!BattleManager.Instance.inBattle) return;
        Open?.CloseSelfPanel();
        UIManager.Instance.OpenPanel<UIBattleLearnPanel>(offer);
    }

    static void ResetPartLevels()
    {
        EquipManager.Instance.equipPartLvs.Clear();
        EquipManager.Instance.Save();
        MessageCenter.Announce(MessageConst.UIEquipPartLvUp);
    }

    static void TakeOffStones()
    {
        StoneManager.Instance.ResetDressedStone();
        MessageCenter.Announce(MessageConst.UIStonDataChange);
    }

    static void Forget<T>(Dictionary<int, T> ofWeapons)
    {
        ofWeapons.Clear();
        WeaponManager.Instance.Save();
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
        panel.Label("txtNumDetail").Content = NumericalManager.Instance.ShowDetail();
        panel.goNumDetail.SetActive(true);
    }

    static void SwitchLanguage() => LocalizationManager.SwitchLanguage(IsChinese ? LanguageType.English : LanguageType.ChineseSimplified);
}
