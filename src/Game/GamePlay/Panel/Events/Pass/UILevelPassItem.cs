using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A step of a fund, with lines between its passes.</summary>
public sealed class UILevelPassItem : UIPassRow
{
    const float RowHeight = 200, Beyond = 1800;

    [Child] SceneObject goLineTop = null!;
    [Child] UIRect rect_leftLine = null!, rect_rightLine = null!;
    [Child] UILevelPassItemReward passReward2 = null!;

    protected override UILevelPassItemReward[] Rewards => [.. base.Rewards, passReward2];

    /// <summary>Draws a line between two columns; it goes on beyond the first and the last row.</summary>
    public static void PlaceLine(UIRect line, int row, int maxCount)
    {
        bool isFirst = row == 0, isLast = row + 1 == maxCount;
        line.Pivot = new(0.5f, isLast ? 1 : 0);
        line.SetAnchors(new(0.5f, isFirst && !isLast ? 0 : 1), new(0.5f, isFirst && !isLast ? 0 : 1));
        line.Height = isFirst || isLast ? Beyond : RowHeight;
        line.AnchoredPosition = line.AnchoredPosition with { Y = isFirst || isLast ? 0 : -RowHeight };
    }

    protected override void Adorn(bool isReached, int row, int maxCount)
    {
        goLineTop.SetActive(isReached);
        PlaceLine(rect_leftLine, row, maxCount);
        PlaceLine(rect_rightLine, row, maxCount);
    }
}
