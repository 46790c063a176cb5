using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The fund of the matches. It counts what was won: the trophies that the player sees elsewhere fall again, and begin anew each season.</summary>
public sealed class UIMatchFundGroup : UILevelPassGroup
{
    [Child] Text txtWon = null!;

    public static string Won => Utils.FormatLanguage("PvpFundWon", RobotDataManager.Instance.Score);

    protected override void ShowState() => txtWon.Content = Won;
}
