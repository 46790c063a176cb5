using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A step of a track, with the reward of each pass.</summary>
public class UILevelPassItem : UIItemBase
{
    const string showPointBg = "Assets/Bundles/Texture/UI/Fund/ui_fund_12.png", grayPointPoint = "Assets/Bundles/Texture/UI/Fund/ui_fund_1.png";
    const float RowHeight = 200, Beyond = 1800;

    static readonly Color grayColor = new(0.5f, 0.5f, 0.5f, 1);

    readonly List<UILevelPassItemReward> passRewards = [];

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.LevelPassChanged] = _ => RefreshGot() };

    public void Show(LevelPass lps, int row, int target, int maxCount, List<int> passIds)
    {
        bool isReached = row < target;
        Text txt_point = MComponent.GetComp<Text>("txt_point")!;
        txt_point.Content = lps.passPoints![passIds[0]].Point.ToString(CultureInfo.InvariantCulture);
        txt_point.Color = isReached ? Color.White : grayColor;
        BindItem<UIImageItem>("img_pointBg")!.SetImage(isReached ? showPointBg : grayPointPoint, true);
        for (int i = 0; i < passIds.Count; i++)
        {
            UILevelPassItemReward cell = BindItem<UILevelPassItemReward>($"passReward{i}")!;
            cell.SetShow(lps.passPoints[passIds[i]], 0, isReached);
            passRewards.Add(cell);
        }
        Adorn(isReached, row, maxCount);
    }

    public void RefreshGot() => passRewards.ForEach(static cell => cell.Refresh());

    /// <summary>Draws a line between two columns; it goes on beyond the first and the last row.</summary>
    public static void PlaceLine(UIRect line, int row, int maxCount)
    {
        bool isFirst = row == 0, isLast = row + 1 == maxCount;
        line.Pivot = new(0.5f, isLast ? 1 : 0);
        line.SetAnchors(new(0.5f, isFirst && !isLast ? 0 : 1), new(0.5f, isFirst && !isLast ? 0 : 1));
        line.Height = isFirst || isLast ? Beyond : RowHeight;
        line.AnchoredPosition = line.AnchoredPosition with { Y = isFirst || isLast ? 0 : -RowHeight };
    }

    protected virtual void Adorn(bool isReached, int row, int maxCount)
    {
        MComponent.GetObj<SceneObject>("goLineTop")!.SetActive(isReached);
        PlaceLine(MComponent.GetComp<UIRect>("rect_leftLine")!, row, maxCount);
        PlaceLine(MComponent.GetComp<UIRect>("rect_rightLine")!, row, maxCount);
    }
}
