using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

// What a defeat has cost, and what stays.
public sealed partial class UIBattleResultPanel
{
    [Child] Text goGiveUpHint = null!, txtKept = null!, txtReached = null!;
    [Child] SceneObject goWin = null!, goWinBanner = null!, goFail = null!, goFailBanner = null!;
    [Child] SceneObject goReached = null!, goAir = null!, goBagName = null!, goBagLost = null!, goKept = null!, goHome = null!, goGiveUp = null!;

    /// <summary>The headline is one for those who get home, or one for those who don't.</summary>
    void ShowHead(string text, bool isHome)
    {
        Utils.SetLang(txtResult, text);
        Show(isHome, goWin, goWinBanner);
        Show(!isHome, goFail, goFailBanner);
    }

    /// <param name="isDefeat">The hero lies there.</param>
    /// <param name="hasWayOut">He can still be revived, or leave by his batteries. Only without that the bag is lost.</param>
    void ShowLoss(bool isDefeat, bool hasWayOut)
    {
        bool isLost = isDefeat && !hasWayOut;
        Show(isLost, goReached, goKept, goHome);
        bool isBagLost = isLost && ((PlayerBagState)player.bagState).placedList.Count > 0;
        goBagLost.SetActive(isBagLost);
        goBagName.SetActive(!isBagLost);
        goAir.SetActive(!isLost); // else the bag's name touches the chapter's
        goGiveUp.SetActive(!isLost);
        goGiveUpHint.Owner.SetActive(isDefeat && hasWayOut && !openData.batteryFull);
        UIBattlePausePanel.TellLoss(goGiveUpHint, true);
        if (!isLost) return;
        txtKept.Content = string.Create(CultureInfo.InvariantCulture, $"+{Constants.BATTLE_ADD_PLAYER_EXP_PREFAB}");
        if (battleManager.GetModule<DangerManager>() is { } danger)
            Utils.SetLang(txtReached, "UIBattleResult14", danger.showEnemyLv.ToString(CultureInfo.InvariantCulture));
        else goReached.SetActive(false);
    }

    static void Show(bool isShown, params ReadOnlySpan<SceneObject> parts)
    {
        foreach (SceneObject part in parts) part.SetActive(isShown);
    }
}
