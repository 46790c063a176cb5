using GamePlay.Battle;
using GamePlay.Panel;

namespace GamePlay;

// The player turns to another window, or closes this one.
public sealed partial class GameManager
{
    /// <summary>The screen on which he was told that closing costs him his loot.</summary>
    static UIPanelBase? warnedOn;

    /// <summary>Holds a running battle with the pause screen, unless another screen holds it already.</summary>
    public static void PauseBattle()
    {
        if (IsFighting && !BattleManager.Instance.IsPause) UIManager.Instance.OpenPanelSync<UIBattlePausePanel>();
    }

    static void OnFocus(bool focused)
    {
        if (!focused) PauseBattle();
    }

    static bool IsFighting => BattleManager.Instance is { inBattle: true, IsFinish: false } && UIManager.Instance.IsPanelOpen<UIBattlePanel>();

    /// <summary>In a battle the first press only shows what leaving would cost.</summary>
    static bool MayClose()
    {
        UIManager screens = UIManager.Instance;
        if (IsFighting)
        {
            if (screens.IsPanelOpen<UIBattlePausePanel>()) return true;
            screens.OpenPanelSync<UIBattlePausePanel>();
            return false;
        }
        // While a battle loads or its rewards wait to be taken, nothing can be paused.
        UIPanelBase? screen = (UIPanelBase?)screens.GetOpenPanel<UILoadBattlePanel>() ?? screens.GetOpenPanel<UIBattleResultPanel>();
        if (screen == null || screen == warnedOn) return true;
        warnedOn = screen;
        UITip.Show(Utils.GetLanguage("UIBattlePause3"));
        return false;
    }
}
