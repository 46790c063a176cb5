using ConfigData;

namespace GamePlay.Panel;

/// <summary>Lets icons fly from where something was gained to the counter that gets it. Opens with the first flight and stays.</summary>
public sealed class UIFlyRewardPanel : UIPanelBase
{
    const int MostIcons = 5;
    const float FLY_ONE_TIME = 0.8f;

    readonly Queue<UIFlyMoneyItem> cacheItemList = new();
    [Child] UIItemGroupLogic<UIFlyMoneyItem> goItemGroup = null!;

    public override string PrefabPath => "Common/UIFlyRewardPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 14100;
    public override bool NoPauseOther => true;

    /// <summary>The open panel; the first one who asks opens it.</summary>
    static UIFlyRewardPanel Panel => UIManager.Instance.GetOpenPanel<UIFlyRewardPanel>() ?? UIManager.Instance.OpenPanelSync<UIFlyRewardPanel>()!;

    public static void FlyReward(Data data)
    {
        int count = Math.Min(data.itemCount, MostIcons);
        BattleMoney.Data? battleConfig = data.battleMoney ? BattleMoney.Get(data.itemId) : null;
        for (int i = 0; i < count; i++)
        {
            GetFlyItem().Fly(new()
            {
                fromPos = data.fromPos,
                toPos = data.toPos,
                scaleBase = battleConfig?.Scale ?? 1,
                scaleStart = data.scaleStart == 0 ? 1 : data.scaleStart,
                scaleEnd = data.scaleEnd,
                rotate = battleConfig?.Rotate ?? 0,
                index = i,
                flyTime = data.flyTime == 0 ? FLY_ONE_TIME : data.flyTime,
                battleConfig = battleConfig,
                moneyConfig = data.battleMoney ? null : MoneyConfig.Get(data.itemId),
                onComplete = OnArrived,
            });
        }

        void OnArrived(int index)
        {
            if (index == 0) data.onFirstFlyEnd?.Invoke();
            if (index + 1 == count) data.onAllFlyEnd?.Invoke();
            data.onIndexFlyEnd?.Invoke(index, count - 1);
        }
    }

    /// <summary>An icon for somebody who moves it himself and gives it back with <see cref="CacheFlyItem"/>.</summary>
    public static UIFlyMoneyItem GetFlyItem()
    {
        UIFlyRewardPanel host = Panel;
        if (!host.cacheItemList.TryDequeue(out UIFlyMoneyItem? item)) return host.goItemGroup.AddItem();
        item.SetActive(true);
        return item;
    }

    public static void CacheFlyItem(UIFlyMoneyItem cacheItem)
    {
        cacheItem.SetActive(false);
        Panel.cacheItemList.Enqueue(cacheItem);
    }

    public override void OnOpen(object[] args) { }

    public override void OnClose()
    {
        foreach (UIFlyMoneyItem item in goItemGroup.GetAllItem()) item.Stop();
    }

    public record struct Data
    {
        /// <summary>The row of <see cref="MoneyConfig"/> that flies, or of <see cref="BattleMoney"/> when <see cref="battleMoney"/> is set.</summary>
        public int itemId;

        /// <summary>How much was gained. No more than five icons fly, and none for nothing: then nobody is called back.</summary>
        public int itemCount;

        /// <summary>The places from and to which it flies, in the world of the screens' camera.</summary>
        public Vector2 fromPos, toPos;

        /// <summary>0 stands for 1.</summary>
        public float scaleStart;
        public float scaleEnd;

        /// <summary>Seconds; 0 stands for the usual time.</summary>
        public float flyTime;
        public bool battleMoney;
        public Action? onFirstFlyEnd, onAllFlyEnd;

        /// <summary>Gets the icon's number and the last one's.</summary>
        public Action<int, int>? onIndexFlyEnd;
    }
}
