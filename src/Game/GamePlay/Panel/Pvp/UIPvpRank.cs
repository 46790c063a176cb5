using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The ranking of the season, with the player's own line above it.</summary>
public sealed class UIPvpRank : UIPanelBase
{
    [Child] UILoopScrollLogic<UIPvpRankItem> loop = null!;
    [Child] Text txtTime = null!;
    List<RobotData> players = [];

    public override string PrefabPath => "PVP/UIPvpRank";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        loop.SetLoadCellFunc((row, index) => row.Set(index + 1, players[index]));
        BindItem<UIPvpRankItem>("RankMe")!.Set(RobotDataManager.Instance.GetSelfRank(), RobotDataManager.Self());
    }

    public override void OnOpen(object[] args)
    {
        BindItem<UITop>("goTop")!.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Power], false);
        players = RobotDataManager.Instance.Ranking();
        loop.Comp.TotalCount = players.Count;
        loop.Comp.Refill(0);
        ShowTime();
        StartLoopTimer(1, ShowTime);
    }

    public override void OnClose() { }

    void ShowTime() => txtTime.Content = RobotDataManager.Instance.RemainTime();
}
