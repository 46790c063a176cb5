using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

// What a defeat has cost, and what stays.
public sealed partial class UIBattleResultPanel
{
    /// <summary>The headline is one for those who get home, or one for those who don't.</summary>
    void ShowHead(string text, bool isHome)
    {
        Utils.SetLang(txtResult, text);
        Show(isHome, "goWin", "goWinBanner");
        Show(!isHome, "goFail", "goFailBanner");
    }

    /// <param name="isDefeat">The hero lies there.</param>
    /// <param name="hasWayOut">He can still be revived, or leave by his batteries. Only without that the bag is lost.</param>
    void ShowLoss(bool isDefeat, bool hasWayOut)
    {
        bool isLost = isDefeat && !hasWayOut;
        Show(isLost, "goReached", "goBagLost", "goKept", "goHome");
        Show(!isLost, "goGiveUp");
        Show(isDefeat && hasWayOut && !openData.batteryFull, "goGiveUpHint");
        UIBattlePausePanel.TellLoss(MComponent.GetComp<Text>("goGiveUpHint")!);
        if (!isLost) return;
        MComponent.GetComp<Text>("txtKept")!.Content = string.Create(CultureInfo.InvariantCulture, $"+{Constants.BATTLE_ADD_PLAYER_EXP_PREFAB}");
        if (battleManager.GetModule<DangerManager>() is { } danger)
            Utils.SetLang(MComponent.GetComp<Text>("txtReached")!, "UIBattleResult14", danger.showEnemyLv.ToString(CultureInfo.InvariantCulture));
        else Show(false, "goReached");
    }

    void Show(bool isShown, params ReadOnlySpan<string> parts)
    {
        foreach (string part in parts) MComponent.GetObj<SceneObject>(part)!.SetActive(isShown);
    }
}
