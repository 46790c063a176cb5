using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A step of an event's fund. Each pass gives up to two things for it.</summary>
public sealed class UIActivityFundItem : UIItemBase
{
    [Child("itemFree1", "itemFree2")] UIActivityFundRewardItem[] free = [];
    [Child("itemPaid1", "itemPaid2")] UIActivityFundRewardItem[] paid = [];
    [Child] Text txtPoint = null!;
    [Child] SceneObject goLineTop = null!, goIcon = null!;
    [Child] UIRect goLeftLine = null!;

    /// <param name="lps">What the step gives, by pass.</param>
    /// <param name="index">The step's place on the track, from 0.</param>
    /// <param name="target">How many steps the player has reached.</param>
    /// <param name="maxCount">How many steps there are.</param>
    /// <param name="passIds">The free pass comes first.</param>
    public void Show(LevelPass lps, int index, int target, int maxCount, List<int> passIds)
    {
        PassPoint.Data step = lps.passPoints![passIds[0]];
        txtPoint.Content = step.Point.ToString(CultureInfo.InvariantCulture);
        goLineTop.SetActive(index < target);
        goIcon.SetActive(index < target);
        UILevelPassItem.PlaceLine(goLeftLine, index, maxCount);
        ShowRewards(free, step);
        ShowRewards(paid, lps.passPoints[passIds[1]]);
    }

    public override void Refresh()
    {
        foreach (UIActivityFundRewardItem cell in (UIActivityFundRewardItem[])[.. free, .. paid])
            if (cell.activeSelf) cell.Refresh();
    }

    static void ShowRewards(UIActivityFundRewardItem[] cells, PassPoint.Data step)
    {
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SetActive(i < step.Rewards.Length);
            if (i < step.Rewards.Length) cells[i].SetShow(step, i);
        }
    }
}
