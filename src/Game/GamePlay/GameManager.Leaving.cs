using GamePlay.Battle;
using GamePlay.Panel;

namespace GamePlay;

// The player turns to another window, or closes this one.
public sealed partial class GameManager
{
    /// <summary>The screen on which he was told that closing costs him his loot.</summary>
    static UIPanelBase? warnedOn;

    static bool isAskedToStay;

    /// <summary>A screen, or a lesson, holds the battle until the player does something.</summary>
    public static bool IsBattleHeldByPlayer => UIManager.Instance.IsBattleHeldByPlayer || IsBattleHeldByLesson;

    static bool IsBattleHeldByLesson => UIManager.Instance.GetOpenPanel<UIGuidePanel>() is { HoldsTouches: true };

    /// <summary>Holds a running battle with the pause screen, unless something waits for the player already.</summary>
    public static void PauseBattle()
    {
        if (IsFighting && !IsBattleHeldByPlayer) UIManager.Instance.OpenPanelSync<UIBattlePausePanel>();
    }

    static void OnFocus(bool focused)
    {
        if (!focused) PauseBattle();
    }

    static bool IsFighting => BattleManager.Instance is { inBattle: true, IsFinish: false } battle
        && battle.GetModule<PVPManager>() is not { IsOver: true } && UIManager.Instance.IsPanelOpen<UIBattlePanel>();

    static bool MayClose() => MayLeaveBattle() && IsSaved();

    /// <summary>A full disk is the last chance to make room. Who presses once more leaves without what he has played since.</summary>
    static bool IsSaved()
    {
        GameSaveManager.Instance.FlushAllToLocal();
        if (!LocalSaveService.IsFailing || !HasStarted || isAskedToStay && UIManager.Instance.IsPanelOpen<UIMessageBox>()) return true;
        isAskedToStay = true;
        AccountManager.Instance.HoldsLevels = false;
        UIManager.Instance.ClosePanel<UIMessageBox>();
        UIMessageBox.Open(new()
        {
            title = "Kestrune",
            content = Utils.GetLanguage("CloseUnsaved"),
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("UIEdit7"), Utils.GetLanguage("UIMessageBoxScript3")],
            showBtnClose = true,
            callback = static button =>
            {
                if (button == "btn_no") App.Quit();
                if (button == "btn_yes") GameSaveManager.Instance.FlushAllToLocal();
                if (button == "btn_yes" && LocalSaveService.IsFailing) return;
                isAskedToStay = false;
                UIManager.Instance.ClosePanel<UIMessageBox>();
            },
        });
        return false;
    }

    /// <summary>In a battle the first press only shows what leaving would cost. A lesson would lie over that, and comes before there is any loot.</summary>
    static bool MayLeaveBattle()
    {
        UIManager screens = UIManager.Instance;
        // Perhaps he only wants to get rid of the advert, behind which he wouldn't see the warning.
        if (BattleManager.Instance is { inBattle: true }) screens.ClosePanel<UIHouseAd>();
        if (IsFighting)
        {
            if (screens.IsPanelOpen<UIBattlePausePanel>() || IsBattleHeldByLesson) return true;
            screens.OpenPanelSync<UIBattlePausePanel>();
            return false;
        }
        // While a battle loads, the ship takes the hero up or the result shows, nothing can be paused.
        UIBattleResultPanel? result = screens.GetOpenPanel<UIBattleResultPanel>();
        UIPanelBase? screen = screens.GetOpenPanel<UILoadBattlePanel>() ?? (UIPanelBase?)result ?? screens.GetOpenPanel<UIBattlePanel>();
        bool isWarned = screen == null || screen == warnedOn;
        if (result?.Leave(isWarned) ?? isWarned) return true;
        warnedOn = screen;
        UITip.Show(Utils.GetLanguage("UIBattlePause3"));
        return false;
    }
}
