namespace GamePlay.Panel;

/// <summary>Lets the player choose what a gift holds: one thing from each of its pools.</summary>
public sealed class UIActivityGiftPlusSelect : UIPanelBase
{
    const int NoChoice = -1;

    [Child] UICustomGroupLogic group_target = null!;
    [Child] UIItemGroupLogic<UICommonItem> group_reward = null!;
    [Child] MButton btn_next = null!, btn_finish = null!;
    OpenData data;

    public override string PrefabPath => "ActivityGift/UIActivityGiftPlusSelect";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btn_next, () => Select(data.selectedId.IndexOf(NoChoice)));
        BindClick(btn_finish, OnFinish);
    }

    public override void OnOpen(object[] args)
    {
        data = (OpenData)args[0];
        if (data.selectedId.Count == 0) data.selectedId.AddRange(Enumerable.Repeat(NoChoice, data.plusCount));
        Select(data.index);
    }

    public override void OnClose() { }

    void OnFinish()
    {
        data.Finish(data.activityId, data.selectedId);
        CloseSelfPanel();
    }

    void Select(int index)
    {
        data.index = index;
        ShowChoices();
        ShowPool();
    }

    void ShowChoices()
    {
        group_target.ClearAllItem();
        for (int i = 0; i < data.plusCount; i++)
        {
            if (data.selectedId[i] == NoChoice)
            {
                UICommonItemPlus place = group_target.AddItem<UICommonItemPlus>("UICommonItemPlus")!;
                place.SetCallback(i, Select);
                place.SetSelect(i == data.index);
                continue;
            }
            UICommonItem cell = group_target.AddItem<UICommonItem>("UICommonItem")!;
            cell.Show(new(data.poolList[i][data.selectedId[i]]), openDetail: false);
            cell.SetCallBack(i, (index, _) => Select(index));
            cell.SetSelect(i == data.index);
        }
    }

    void ShowPool()
    {
        bool isOpen = data.selectedId.Contains(NoChoice);
        btn_next.Owner.SetActive(isOpen && data.selectedId[data.index] != NoChoice);
        btn_finish.Owner.SetActive(!isOpen);
        group_reward.ClearAllItem();
        foreach (Int2 reward in data.poolList[data.index])
        {
            UICommonItem cell = group_reward.AddItem();
            int choice = group_reward.GetItemCount() - 1;
            cell.Show(new(reward), openDetail: false);
            cell.SetSelect(choice == data.selectedId[data.index]);
            cell.SetCorner(() => UIMoneyInfo.Show(reward.x, false), UICommonItem.CornerType.Detail);
            cell.SetCallBack(choice, (chosen, _) =>
            {
                data.selectedId[data.index] = chosen;
                Select(data.index);
            });
        }
    }

    public record struct OpenData
    {
        /// <summary>The gift or pack.</summary>
        public int activityId;

        /// <summary>An entry of each pool, -1 for none yet; empty at first.</summary>
        public List<int> selectedId;

        /// <summary>The choice to start with.</summary>
        public int index;
        public int plusCount;
        public Int2[][] poolList;

        /// <summary>Gets the gift and the choices.</summary>
        public Action<int, List<int>> Finish;
    }
}
