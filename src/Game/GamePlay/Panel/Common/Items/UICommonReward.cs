/*
 * Gathers rewards in one CommonRewardData and redraws the whole of it whenever more arrives. Show
 * packs its arguments into OpenData; OnOpen plays the sound and hands over to OnRefresh, which
 * merges a copy and calls ShowAll. ShowAll picks list or grid by the total count and fills it with
 * money, then equipment, then stones. Closing the panel runs the callback.
 */
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Shows what the player has just been given. More that comes while it is open joins in.</summary>
public sealed class UICommonReward : UIPanelBase
{
    /// <summary>The most things in a list: with more the grid that scrolls takes over.</summary>
    const int MostInList = 12;

    /// <summary>The most things that stand there large.</summary>
    const int MostLarge = 4;
    const float LargeScale = 1.5f;
    const float FirstDelay = 0.25f, Step = 0.2f, GrowTime = 0.2f;

    [Child] Text txtTitle = null!;
    [Child] UICustomGroupLogic goListRoot = null!, goGridGroup = null!;
    [Child] SceneObject goGridRoot = null!;
    [Child] MButton btnClose = null!;
    readonly CommonRewardData rewardData = new();
    Action? closeCallback;

    public override string PrefabPath => "Common/UICommonReward";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 14050;

    public static void Show(CommonRewardData rewardData, Action? closeCallback = null) => Show(Utils.GetLanguage("UICommonReward1"), rewardData, closeCallback);

    /// <summary>Opens within the call, so that a second reward in the same frame isn't lost.</summary>
    public static void Show(string title, CommonRewardData rewardData, Action? closeCallback = null) =>
        UIManager.Instance.OpenPanelSync<UICommonReward>(new OpenData(title, rewardData, closeCallback));

    public override void Awake() => BindClick(btnClose, CloseSelfPanel);

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_reward");
        OnRefresh(args);
    }

    public override void OnRefresh(object[] args)
    {
        (txtTitle.Content, CommonRewardData more, closeCallback) = (OpenData)args[0];
        // The caller's own lists must not grow with what comes later.
        rewardData.Merge(CommonUtils.DeepCopy(more));
        ShowAll(rewardData);
    }

    public override void OnClose()
    {
        // Cleared before the call, so that a callback which shows another reward doesn't have its
        // new closeCallback wiped afterwards.
        Action? callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }

    void ShowAll(CommonRewardData reward)
    {
        int count = reward.moneyList.Count + reward.equipList.Count + reward.stoneList.Count;
        // Twelve things still fit the list; the thirteenth moves them all to the grid.
        bool isGrid = count > MostInList;
        // Both groups are emptied, since a merge may switch from list to grid; cells shown before
        // are built and grow in again.
        goListRoot.ClearAllItem();
        goGridGroup.ClearAllItem();
        goListRoot.SetActive(!isGrid);
        // Set on each pass, because a fifth thing must bring the list back from 1.5 to 1.
        goListRoot.Comp.Owner.LocalScale = new(count <= MostLarge ? LargeScale : 1);
        goGridRoot.SetActive(isGrid);
        UICustomGroupLogic group = isGrid ? goGridGroup : goListRoot;
        // One index runs through all three loops, so the kinds appear as a single sequence.
        int index = 0;
        foreach (MoneyData money in reward.moneyList)
        {
            UICommonItem cell = group.AddItem<UICommonItem>("goMoney")!;
            cell.Show(money);
            Grow(cell, index++);
        }
        foreach (EquipData equip in reward.equipList)
        {
            UIEquipItem cell = group.AddItem<UIEquipItem>("goEquip")!;
            cell.SetData(equip, openDetail: true);
            Grow(cell, index++).OnStart(cell.ShowGetEquipEff);
        }
        foreach (StoneData stone in reward.stoneList)
        {
            UIStoneItem cell = group.AddItem<UIStoneItem>("goStone")!;
            cell.SetData(stone, showDetail: true);
            Grow(cell, index++).OnStart(cell.ShowGetEquipEff);
        }
    }

    static Tween Grow(UIItemBase cell, int index)
    {
        SceneObject thing = cell.ItemObj!;
        // An earlier tween on this object could otherwise go on scaling it against the new one.
        Tween.Kill(thing);
        thing.LocalScale = Vector2.Zero;
        // Cell 0 starts after 0.25 s, cell 3 after 0.25 + 3 * 0.2 = 0.85 s; until then the zero
        // scale keeps it unseen.
        return Tween.Scale(thing, 1, GrowTime).Delay(FirstDelay + Step * index);
    }

    readonly record struct OpenData(string title, CommonRewardData rewardData, Action? closeCallback);
}
