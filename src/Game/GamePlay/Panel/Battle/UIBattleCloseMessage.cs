using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>
/// The player closes the window, which costs him the battle: says what he loses. Pressing the window's cross once more leaves, too.
/// It lies over everything that a battle may show, lessons as well.
/// </summary>
public sealed class UIBattleCloseMessage : UIMessageBox
{
    public override int SortingOrder => 19500;

    /// <summary>Only a fight waits. The ship flies on.</summary>
    public override bool HoldsBattle => BattleManager.Instance is not { IsFinish: true };

    /// <summary>A battle that was still loading begins below, and waits as well.</summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.BattleInited] = _ => BattleManager.Instance.HoldFor(this) };

    /// <param name="isBeaten">The hero is beaten, and keeps his experience.</param>
    /// <param name="trophies">What it costs in a match, as a negative number.</param>
    public static void Open(bool isBeaten, int trophies)
    {
        (string loss, int survivors) = UIBattlePausePanel.GetLoss(isBeaten);
        string text = Utils.FormatLanguage(loss, survivors);
        if (trophies != 0) text += "\n" + Utils.FormatLanguage("UIBattlePause7", -trophies);
        UIManager.Instance.OpenPanelSync<UIBattleCloseMessage>(new UIMessageBoxItem.OpenData
        {
            title = Utils.GetLanguage("UIBattlePause2"),
            content = text,
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("UIBattlePause2"), Utils.GetLanguage("AdBreak3")],
            showBtnClose = true,
            callback = static button =>
            {
                if (button == "btn_no") App.AskToClose();
                else UIManager.Instance.ClosePanel<UIBattleCloseMessage>();
            },
        });
    }
}
