namespace GamePlay.Panel;

/// <summary>What a gift or pack holds: its rewards, and behind them what the player chooses himself.</summary>
public sealed class UIGiftContent(UICustomGroupLogic cells)
{
    /// <param name="id">The gift.</param>
    /// <param name="rewards">What is in it for everybody.</param>
    /// <param name="pools">One thing of each is the player's choice.</param>
    /// <param name="choices">What he has chosen; empty before he has.</param>
    /// <param name="isSoldOut">All cells are grey, and nothing can be changed.</param>
    /// <param name="keep">Gets the gift and new choices.</param>
    public void Show(int id, Int2[] rewards, Int2[][] pools, List<int> choices, bool isSoldOut, Action<int, List<int>> keep)
    {
        cells.ClearAllItem();
        foreach (Int2 reward in rewards) Add(reward);
        bool isChosen = GiftPools.IsComplete(pools, choices);
        for (int i = 0; i < pools.Length; i++)
        {
            int index = i;
            if (!isChosen)
            {
                UICommonItemPlus place = cells.AddItem<UICommonItemPlus>("UICommonItemPlus")!;
                place.SetSelect(false);
                place.SetCallback(index, Choose);
                continue;
            }
            UICommonItem cell = Add(pools[i][choices[i]]);
            if (!isSoldOut) cell.SetCorner(() => Choose(index), UICommonItem.CornerType.Exchange);
        }

        UICommonItem Add(Int2 reward)
        {
            UICommonItem cell = cells.AddItem<UICommonItem>("UICommonItem")!;
            cell.Show(new(reward));
            cell.SetGray(isSoldOut);
            return cell;
        }

        // The screen works on a copy: what isn't finished changes nothing.
        void Choose(int index) => UIManager.Instance.OpenPanel<UIActivityGiftPlusSelect>(new UIActivityGiftPlusSelect.OpenData
        {
            activityId = id,
            selectedId = isChosen ? [.. choices] : [],
            index = index,
            plusCount = pools.Length,
            poolList = pools,
            Finish = keep,
        });
    }
}
