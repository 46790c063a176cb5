using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Matches and their ranking.</summary>
static class PvpScreens
{
    public static IEnumerable<ScreenCase> All()
    {
        yield return new("match", () =>
        {
            AccountManager.Instance.Score = 1240;
            UIManager.Instance.OpenPanelSync<UIPvp>();
        });
        yield return new("match, ranking", () => UIManager.Instance.OpenPanelSync<UIPvpRank>());
        yield return new("match, opponents", () => UIManager.Instance.OpenPanelSync<UIPvpMatching>(), 2.5);
    }
}
