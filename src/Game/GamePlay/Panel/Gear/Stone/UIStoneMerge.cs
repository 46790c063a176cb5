/*
 * Previews a merge of stones and carries it out. OnOpen asks StoneManager for the batches to merge
 * and keeps them in two shapes: nested for the merge itself, flat for the grid. The merge button
 * hands over those same batches, shows the resulting stones as a reward and closes the panel.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Shows all stones that would go into a merge and how many of which quality come out, and merges them.</summary>
public sealed class UIStoneMerge : UIPanelBase
{
    [Child] UISuperGridLogic mLoopGridView = null!;
    [Child] UIItemGroupLogic<UIStoneGain> gains = null!;
    [Child] MButton btn_cancel = null!, btn_merge = null!, btn_mergeRules = null!;
    List<List<StoneData>> mergedatas = [];
    List<StoneData> datas = [];

    public override string PrefabPath => "UIStone/UIStoneMerge";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    /// <summary>
    /// Compares ids in order, so the same stones in another order also count as a change: 1, 2
    /// against 2, 1 is outdated.
    /// </summary>
    public override bool IsOutdated =>
        !datas.Select(static stone => stone.id).SequenceEqual(StoneManager.Instance.GetMergeStoneDataList().SelectMany(static batch => batch).Select(static stone => stone.id));

    public override void Awake()
    {
        BindClick(btn_cancel, CloseSelfPanel);
        BindClick(btn_merge, OnMergeBtnClick);
        BindClick(btn_mergeRules, () => OpenPanel<UIStoneMergeRules>());
    }

    public override void OnOpen(object[] args)
    {
        mergedatas = StoneManager.Instance.GetMergeStoneDataList();
        datas = [.. mergedatas.SelectMany(static batch => batch)];
        mLoopGridView.InitGridView(datas.Count, GetCell);
        gains.ClearAllItem();
        // Each batch counts as one stone of the quality above its first stone, so a batch must not
        // be empty. Batches of qualities 2, 2 and 3 give two stones of quality 3 and one of
        // quality 4, lowest first.
        foreach ((EQuality quality, int count) in mergedatas.CountBy(static batch => StoneManager.GetStoneConfig(batch[0].id)!.Quality + 1).OrderBy(static gain => gain.Key))
            gains.AddItem().Show(quality, count);
    }

    public override void OnClose() { }

    UIStoneItem GetCell(UISuperGridLogic grid, int index, int row, int column)
    {
        UIStoneItem cell = grid.GetItem<UIStoneItem>("StoneItem");
        cell.SetData(datas[index], showDetail: true);
        return cell;
    }

    void OnMergeBtnClick()
    {
        DLog.Log("merge...");
        // Merges the batches taken when the panel opened, which are the ones the player sees in
        // the grid.
        List<StoneData> merged = StoneManager.Instance.MergeStone(mergedatas);
        foreach (StoneData stone in merged) DLog.Log($"merge new id = {stone.id}");
        UICommonReward.Show(Utils.GetLanguage("UIEquipMergeScript2"), new() { stoneList = merged });
        CloseSelfPanel();
    }
}

/// <summary>A number of stones of one quality.</summary>
public sealed class UIStoneGain : UIItemBase
{
    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtCount = null!;

    public void Show(EQuality quality, int count)
    {
        imgIcon.SetImage(Quality.Get(quality)!.StoneIcon, false);
        txtCount.Content = $"x{count}";
    }
}
