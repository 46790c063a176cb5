using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The fund of the matches. It counts what was won: the trophies that the player sees elsewhere fall again, and begin anew each season.</summary>
public sealed class UIMatchFundGroup : UILevelPassGroup
{
    public static string Won => Utils.FormatLanguage("PvpFundWon", RobotDataManager.Instance.Score);

    protected override void ShowState() => MComponent.GetComp<Text>("txtWon")!.Content = Won;
}
