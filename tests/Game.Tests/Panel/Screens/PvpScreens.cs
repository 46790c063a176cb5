using Engine.UI.Lists;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>Matches and their ranking.</summary>
static class PvpScreens
{
    /// <summary>As long as the game makes them up.</summary>
    const string LongName = "Legendary Maximiliano";

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("match", () =>
        {
            (AccountManager.Instance.Score, RobotDataManager.Instance.PvpCount) = (1240, 0);
            UIManager.Instance.OpenPanelSync<UIPvp>();
        });
        yield return new("match, no attempts", () =>
        {
            RobotDataManager.Instance.PvpCount = Constants.PVP_EVERYDAY_COUNT;
            UIManager.Instance.OpenPanelSync<UIPvp>();
        });
        yield return new("match shop", () =>
        {
            UIManager.Instance.OpenPanelSync<UIExchangeStore>(EFunction.PVPShop);
            LoopList list = UIManager.Instance.GetOpenPanel<UIExchangeStore>()!.PanelObj!.FindBelow("goLoopScroll")!.Get<LoopList>()!;
            list.Refill(list.TotalCount - 1);
        });
        yield return new("match, ranking", Open<UIPvpRank>);
        yield return new("match, opponents", Open<UIPvpMatching>, 2.5);
    }

    static void Open<T>() where T : UIPanelBase, new()
    {
        foreach (RobotData robot in RobotDataManager.Instance.Robots.Values) robot.name = LongName;
        UIManager.Instance.OpenPanelSync<T>();
    }
}
