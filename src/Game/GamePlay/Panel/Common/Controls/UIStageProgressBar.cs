using System.Globalization;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>A track of milestones, each with its reward. The first time it shows, it scrolls to where something happens.</summary>
public sealed class UIStageProgressBar : UIItemBase
{
    public enum EStageState { Locked, CanClaim, Claimed }

    /// <param name="id">Reported when the player claims.</param>
    /// <param name="point">The progress that it takes.</param>
    public sealed class StageData(int id, int point, MoneyData reward, EStageState state)
    {
        public int id = id;
        public int point = point;
        public MoneyData reward = reward;
        public EStageState state = state;
    }

    readonly List<UIRect> stageRects = [];
    [Child] Text? txtProgress = null;
    [Child] UICustomGroupLogic groupStage = null!;
    ScrollView? scroll;
    bool hasInitScrollPosition;

    public override void Awake() => scroll = groupStage.Comp.Owner.GetAbove<ScrollView>();

    /// <param name="stages">In the order of their points.</param>
    /// <param name="curProgress">How far the player has come.</param>
    /// <param name="clickStageCallback">Gets the id of a milestone that the player wants to claim.</param>
    public void SetData(List<StageData> stages, int curProgress, Action<int> clickStageCallback)
    {
        if (txtProgress != null) txtProgress.Content = curProgress.ToString(CultureInfo.InvariantCulture);
        groupStage.ClearAllItem();
        stageRects.Clear();
        int before = 0;
        foreach (StageData stage in stages)
        {
            UIStageProgressItem item = groupStage.AddItem<UIStageProgressItem>("goStage")!;
            item.SetData(stage, PartOf(curProgress, before, stage.point), clickStageCallback);
            stageRects.Add(item.RectTrans);
            before = stage.point;
        }
        if (!hasInitScrollPosition) ScrollToTarget(stages, curProgress);
        hasInitScrollPosition = true;
    }

    void ScrollToTarget(List<StageData> stages, int curProgress)
    {
        if (scroll?.Content is not { } content || stages.Count == 0) return;
        Layout.Now();
        float width = (scroll.Viewport ?? scroll.Rect).Width, hidden = content.Width - width;
        if (hidden <= 0) return;
        int claimable = stages.FindIndex(stage => stage.state == EStageState.CanClaim);
        float target = claimable >= 0 ? PlaceOf(content, stageRects[claimable]) : PlaceOf(content, stages, curProgress);
        scroll.StopMoving();
        scroll.HorizontalPosition = Math.Clamp(target - content.Min.X - width / 2, 0, hidden) / hidden;
    }

    /// <summary>Where the progress stands between the milestones.</summary>
    float PlaceOf(UIRect content, List<StageData> stages, int curProgress)
    {
        float place = txtProgress == null ? 0 : PlaceOf(content, txtProgress.Owner.Rect!);
        int before = 0;
        for (int i = 0; i < stages.Count && curProgress >= 1; i++)
        {
            float next = PlaceOf(content, stageRects[i]);
            if (curProgress < stages[i].point) return place + (next - place) * PartOf(curProgress, before, stages[i].point);
            place = next;
            before = stages[i].point;
        }
        return place;
    }

    static float PlaceOf(UIRect content, UIRect thing) => content.Owner.ToLocal(thing.Owner.Position).X;

    static float PartOf(int progress, int from, int to) => from < to ? Math.Clamp((progress - from) / (float)(to - from), 0, 1) : 0;
}
