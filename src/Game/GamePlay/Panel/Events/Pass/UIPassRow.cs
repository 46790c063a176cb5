using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A step of a track of rewards, with what each pass gives for it.</summary>
public abstract class UIPassRow : UIItemBase
{
    const string showPointBg = "Assets/Bundles/Texture/UI/Fund/ui_fund_12.png", grayPointPoint = "Assets/Bundles/Texture/UI/Fund/ui_fund_1.png";

    static readonly Color grayColor = new(0.5f, 0.5f, 0.5f, 1);

    [Child] Text txt_point = null!;
    [Child] UIImageItem img_pointBg = null!;
    [Child] UILevelPassItemReward passReward0 = null!, passReward1 = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.LevelPassChanged] = _ => RefreshGot() };

    /// <summary>In the order of the passes.</summary>
    protected virtual UILevelPassItemReward[] Rewards => [passReward0, passReward1];

    /// <param name="lps">What the step gives, by pass.</param>
    /// <param name="row">The step's place on the track, from 0.</param>
    /// <param name="target">How many steps the player has reached.</param>
    /// <param name="maxCount">How many steps there are.</param>
    /// <param name="passIds">The free pass comes first.</param>
    public void Show(LevelPass lps, int row, int target, int maxCount, List<int> passIds)
    {
        bool isReached = row < target;
        txt_point.Content = lps.passPoints![passIds[0]].Point.ToString(CultureInfo.InvariantCulture);
        txt_point.Color = isReached ? Color.White : grayColor;
        img_pointBg.SetImage(isReached ? showPointBg : grayPointPoint, true);
        foreach ((int index, UILevelPassItemReward cell) in Rewards.Index()) cell.SetShow(lps.passPoints[passIds[index]], 0);
        Adorn(isReached, row, maxCount);
    }

    public void RefreshGot()
    {
        foreach (UILevelPassItemReward cell in Rewards) cell.Refresh();
    }

    /// <summary>Draws what stands round the rewards.</summary>
    protected abstract void Adorn(bool isReached, int row, int maxCount);
}
