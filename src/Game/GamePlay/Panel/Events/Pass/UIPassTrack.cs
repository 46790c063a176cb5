using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A track of rewards with a row for each step. Rows that the player has reached lie on a bright ground.</summary>
public abstract class UIPassTrack : UIItemBase
{
    const float Width = 920, RowHeight = 200;

    /// <summary>The ground above the first row: the list can be pulled beyond its ends.</summary>
    const float Above = 600;

    /// <summary>The ground below the last row, once all are reached.</summary>
    const float Below = 1000;

    /// <summary>The rows that stay in sight above the last one reached.</summary>
    const int RowsBefore = 3;

    UISuperGridLogic logic = null!;
    [Child] UIRect rect_line = null!, rect_colorBg = null!;

    protected List<int> passIds = [];

    /// <summary>The steps of the track, each with what the passes give for it.</summary>
    protected List<LevelPass> lps = [];

    /// <summary>The number of rows that the player has reached.</summary>
    protected int target;

    protected static LevelPassManager Passes => LevelPassManager.Instance;

    protected int Level => LevelPassManager.GetPassLevel(passIds[0]);

    /// <summary>A line shows where the player stands.</summary>
    protected virtual bool HasLine => true;

    /// <summary>Asks for the player's money for one of the passes, unless he has it.</summary>
    public static void OnBuyPass(int passId)
    {
        if (PurchaseManager.Instance.CheckPassOpen(passId)) return;
        DLog.Log("打开通行证购买界面");
        UIManager.Instance.OpenPanel<UIPassBuy>(passId);
    }

    protected void BindTrack(UISuperGridLogic list)
    {
        logic = list;
        logic.InitGridView(0, (grid, index, _, _) => MakeRow(grid, index));
        // Both move with the rows, one below them and one above.
        foreach (UIRect part in (UIRect[])[rect_colorBg, rect_line]) part.Owner.SetParent(logic.Comp.Content!.Owner, false);
        StartLoopTimer(1, Follow);
    }

    /// <summary>The player may come further, or the track begin anew, while he looks at it.</summary>
    void Follow()
    {
        if (passIds.Count > 0 && LevelPassManager.GetTarget(lps, passIds, Level) != target) ShowRows(passIds);
    }

    protected abstract UIItemBase MakeRow(UISuperGridLogic grid, int index);

    protected void ShowRows(List<int> ids)
    {
        passIds = ids;
        lps = Passes.GetLevelPass(ids);
        target = LevelPassManager.GetTarget(lps, ids, Level);
        LayGround();
        logic.Comp.SetCount(lps.Count, false);
        logic.Comp.RefreshCells();
        rect_colorBg.Owner.SiblingIndex = 0;
        rect_line.Owner.SetAsLastSibling();
    }

    protected void RefreshRows() => logic.Refresh();

    /// <summary>Scrolls to the first reward that waits, or to where the player stands.</summary>
    public void MoveTo()
    {
        int row = GetLevelPassMoveIndex();
        if (Math.Abs(target - row) <= RowsBefore) row = Math.Max(target - RowsBefore, 0);
        DLog.Log($"move to .. {row} target = {target}");
        logic.Comp.MoveTo(row, new(0, -50));
    }

    int GetLevelPassMoveIndex()
    {
        foreach (LevelPass row in lps)
            foreach (ConfigData.PassPoint.Data step in row.passPoints!.Values)
                if (PurchaseManager.Instance.CheckPassOpen(step.Type) && !Passes.CheckPassReward(step.Type, step.Id) && step.Point <= Level)
                    return step.Sort - 1;
        return 0;
    }

    void LayGround()
    {
        float inset = logic.Comp.Padding.Y, reached = target * RowHeight + inset;
        rect_colorBg.Size = new(Width, reached + Above + (target < lps.Count ? 0 : Below));
        rect_colorBg.AnchoredPosition = new(0, Above);
        rect_line.AnchoredPosition = new(0, -reached);
        rect_colorBg.Owner.SetActive(target > 0);
        rect_line.Owner.SetActive(HasLine && target > 0 && target < lps.Count);
    }
}
