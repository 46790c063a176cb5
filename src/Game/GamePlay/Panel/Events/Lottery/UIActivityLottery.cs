namespace GamePlay.Panel;

/// <summary>
/// The raffle: a light runs round a ring of cells, faster and then slower, and stops on one of them. It takes nothing and gives
/// nothing by itself; what a stop is worth is up to those who listen.
/// </summary>
public partial class UIActivityLottery : UIPanelBase
{
    /// <summary>The part of the way after which the light is at full speed.</summary>
    const float ACCEL_RATIO = 0.15f;

    /// <summary>The part of the way from which on the light slows down.</summary>
    const float CRUISE_RATIO = 0.75f;

    [Child] MButton btnOne = null!, btnTen = null!;
    [Child("i1", "i2", "i3", "i4", "i5", "i6", "i7", "i8")] UICommonItem[] cellsOfOne = [];
    [Child("t1", "t2", "t3", "t4")] UICommonItem[] cellsOfTen = [];
    MarqueeState marqueeOne = null!, marqueeTen = null!;

    public override string PrefabPath => "ActivityLottery/UIActivityLottery";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        marqueeOne = Bind(btnOne, cellsOfOne, new() { maxInterval = 0.35f, rounds = 3 });
        marqueeTen = Bind(btnTen, cellsOfTen, new() { maxInterval = 0.4f, minInterval = 0.04f, rounds = 5 });
    }

    public override void OnOpen(object[] args) => ClearAllSelect();

    public override void OnClose()
    {
        StopMarquee(marqueeOne);
        StopMarquee(marqueeTen);
        ClearAllSelect();
    }

    public void StartMarquee(MarqueeState state, int targetIndex)
    {
        int count = state.items.Count;
        if (count == 0)
        {
            DLog.LogWarning("UIActivityLottery: 跑马灯单位为空,无法播放跑马灯");
            return;
        }
        if (state.isPlaying)
        {
            DLog.LogWarning("UIActivityLottery: 该跑马灯正在播放中,忽略重复点击");
            return;
        }
        ClearSelect(state);
        state.isPlaying = true;
        state.button.Allow(false);
        int target = Math.Clamp(targetIndex, 0, count - 1), first = Dice.Looks.Int(0, count);
        state.FireStart(target);
        state.SetItemSelect(first, true);
        Step(state, first, 0, state.rounds * count + (target - first + count) % count);
    }

    public void StopMarquee(MarqueeState state)
    {
        StopTimer(state.timer);
        ResetMarqueeState(state);
    }

    /// <summary>The light stands still on a cell.</summary>
    protected virtual void OnMarqueeComplete(int targetIndex) { }

    MarqueeState Bind(MButton button, UICommonItem[] cells, MarqueeState state)
    {
        state.button = button;
        state.items.AddRange(cells);
        BindClick(button, () => StartMarquee(state, Dice.Looks.Int(0, cells.Length)));
        state.onMarqueeStart += static target => DLog.Log($"UIActivityLottery: marquee to {target}");
        state.onMarqueeEnd += static target => DLog.Log($"UIActivityLottery: marquee at {target}");
        return state;
    }

    /// <summary>Waits on a cell, then moves on; the last one is the target.</summary>
    void Step(MarqueeState state, int cell, int done, int steps)
    {
        if (done == steps)
        {
            state.timer = StartSingleTimer(state.finalHold, () =>
            {
                OnMarqueeComplete(cell);
                state.FireEnd(cell);
                ResetMarqueeState(state);
            });
            return;
        }
        state.timer = StartSingleTimer(state.PauseAt((done + 1f) / steps), () =>
        {
            state.SetItemSelect(cell, false);
            int next = (cell + 1) % state.items.Count;
            state.SetItemSelect(next, true);
            Step(state, next, done + 1, steps);
        });
    }

    static void ResetMarqueeState(MarqueeState state)
    {
        state.timer = null;
        state.isPlaying = false;
        state.button.Allow(true);
    }

    static void ClearSelect(MarqueeState state)
    {
        for (int i = 0; i < state.items.Count; i++) state.SetItemSelect(i, false);
    }

    void ClearAllSelect()
    {
        ClearSelect(marqueeOne);
        ClearSelect(marqueeTen);
    }
}
