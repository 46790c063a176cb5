using GamePlay.Battle;
using GamePlay.Panel;

namespace GamePlay;

// The player turns to another window, or closes this one.
public sealed partial class GameManager
{
    /// <summary>Seconds without a frame after which the machine has slept, and nobody has looked at the battle.</summary>
    const double Sleep = 2;

    static bool isAskedToStay;

    double lastFrame;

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

    /// <summary>Whoever opens his laptop isn't thrown into the fight.</summary>
    void PauseAfterSleep()
    {
        double now = App.Uptime;
        if (now - lastFrame > Sleep) PauseBattle();
        lastFrame = now;
    }

    static bool IsFighting => BattleManager.Instance is { inBattle: true, IsOver: false } && UIManager.Instance.IsPanelOpen<UIBattlePanel>();

    /// <summary>
    /// Asked when the player closes the window; false keeps it open. Whoever leaves, in whatever way, has what he has won, and has lost what he gives up.
    /// </summary>
    /// <param name="isSure">The window closes whatever the answer is.</param>
    static bool MayClose(bool isSure)
    {
        if (!MayLeaveBattle(isSure) || !isSure && !IsSaved()) return false;
        RunningMatch?.GiveUp();
        return true;
    }

    /// <summary>A match that isn't decided yet.</summary>
    static PVPManager? RunningMatch =>
        BattleManager.Instance is { inBattle: true } battle && battle.GetModule<PVPManager>() is { IsOver: false } match ? match : null;

    /// <summary>A full disk is the last chance to make room. Who presses once more leaves without what he has played since.</summary>
    static bool IsSaved()
    {
        GameSaveManager.Instance.FlushAllToLocal();
        bool isSecondPress = isAskedToStay && UIManager.Instance.IsPanelOpen<UIMessageBox>();
        if (!LocalSaveService.IsFailing || !HasStarted || isSecondPress) return true;
        isAskedToStay = true;
        AccountManager.Instance.HoldsLevels = false;
        UIManager.Instance.ClosePanel<UIBattleCloseMessage>();
        PauseBattle();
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

    /// <summary>In a battle the first press only tells what leaving would cost.</summary>
    static bool MayLeaveBattle(bool isSure)
    {
        UIManager screens = UIManager.Instance;
        BattleManager.Instance?.TellVictory();
        // Perhaps he only wants to get rid of the advert, behind which he wouldn't see the warning.
        if (BattleManager.Instance is { inBattle: true }) screens.ClosePanel<UIHouseAd>();
        UIBattleResultPanel? result = screens.GetOpenPanel<UIBattleResultPanel>();
        bool isWarned = screens.IsPanelOpen<UIBattleCloseMessage>();
        bool isInBattle = result != null || screens.IsPanelOpen<UILoadBattlePanel>() || screens.IsPanelOpen<UIBattlePanel>();
        isSure |= isWarned || !isInBattle;
        if (result?.Leave(isSure) ?? isSure) return true;
        UIBattleCloseMessage.Open(result != null, RunningMatch == null ? 0 : RobotDataManager.PriceOfDefeat);
        return false;
    }
}
