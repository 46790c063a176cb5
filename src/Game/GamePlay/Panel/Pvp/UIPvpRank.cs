using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The ranking of the season, with the player's own line above it.</summary>
public sealed class UIPvpRank : UIPanelBase
{
    [Child] UILoopScrollLogic<UIPvpRankItem> loop = null!;
    [Child] Text txtTime = null!, txtKept = null!;
    [Child("RankMe")] UIPvpRankItem self = null!;
    [Child] UITop goTop = null!;
    List<RobotData> players = [];

    /// <summary>The time up to which those who show have played.</summary>
    long shownTime;

    public override string PrefabPath => "PVP/UIPvpRank";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake() => loop.SetLoadCellFunc((row, index) => row.Set(index + 1, players[index]));

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Power]);
        ShowPlayers();
        ShowTime();
        StartLoopTimer(1, ShowTime);
    }

    public override void OnClose() { }

    void ShowPlayers()
    {
        shownTime = RobotDataManager.Instance.LastCalcTime;
        self.Set(RobotDataManager.Instance.GetSelfRank(), RobotDataManager.Self());
        players = RobotDataManager.Instance.Ranking();
        loop.Comp.TotalCount = players.Count;
        loop.Comp.Refill(0);
    }

    /// <summary>Midnight moves the others on, and may begin the next season.</summary>
    void ShowTime()
    {
        txtKept.Content = RobotDataManager.KeptTrophies();
        txtTime.Content = RobotDataManager.Instance.RemainTime();
        if (shownTime != RobotDataManager.Instance.LastCalcTime) ShowPlayers();
    }
}
