using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A step of an event's fund. Each pass gives up to two things for it.</summary>
public sealed class UIActivityFundItem : UIItemBase
{
    const int MostRewards = 2;

    readonly List<UIActivityFundRewardItem> rewards = [];

    public void Show(LevelPass lps, int index, int target, int maxCount, List<int> passIds)
    {
        PassPoint.Data free = lps.passPoints![passIds[0]];
        MComponent.GetComp<Text>("txtPoint")!.Content = free.Point.ToString(CultureInfo.InvariantCulture);
        MComponent.GetObj<SceneObject>("goLineTop")!.SetActive(index < target);
        MComponent.GetObj<SceneObject>("goIcon")!.SetActive(index < target);
        UILevelPassItem.PlaceLine(MComponent.GetComp<UIRect>("goLeftLine")!, index, maxCount);
        ShowRewards("itemFree", free, index < target);
        ShowRewards("itemPaid", lps.passPoints[passIds[1]], index < target);
    }

    public override void Refresh() => rewards.ForEach(static reward => reward.Refresh());

    void ShowRewards(string key, PassPoint.Data step, bool isReached)
    {
        for (int i = 0; i < MostRewards; i++)
        {
            MComponent.GetObj<SceneObject>($"{key}{i + 1}")!.SetActive(i < step.Rewards.Length);
            if (i >= step.Rewards.Length) continue;
            UIActivityFundRewardItem cell = BindItem<UIActivityFundRewardItem>($"{key}{i + 1}")!;
            cell.SetShow(step, i, isReached);
            rewards.Add(cell);
        }
    }
}
