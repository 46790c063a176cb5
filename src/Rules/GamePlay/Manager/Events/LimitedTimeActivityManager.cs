using ConfigData;

namespace GamePlay.Manager;

/// <summary>
/// Events that run for some days and rest for some. Those of a group take turns for ever, also while nobody plays: what would have
/// come and gone in the meantime is passed over.
/// </summary>
public sealed class LimitedTimeActivityManager : SingletonMgr<LimitedTimeActivityManager, SaveLimitedTimeActivityData>, IBaseMgr
{
    /// <summary>The end of the running event, by group.</summary>
    readonly Dictionary<int, CountDownTimer> groupFinishTimerDic = [];

    /// <summary>The end of the rest after the running event, by group.</summary>
    readonly Dictionary<int, CountDownTimer> groupNextTimerDic = [];
    readonly HashSet<EFunction> activityOpenStatus = [];

    /// <summary>The event of each group that runs, or was the last to run.</summary>
    public Dictionary<int, int> GroupActivityDic => GetData().groupActivityDic;

    /// <summary>When each event ends or has ended: a midnight, in Unix seconds.</summary>
    public Dictionary<int, long> ActivityFinishTimeDic => GetData().activityFinishTimeDic;

    public void Init()
    {
        CheckActiveActivities();
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, CheckNewUnlock);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, CheckNewUnlock);
    }

    /// <summary>In Unix seconds.</summary>
    public long GetFinishTime(int actId) => ActivityFinishTimeDic.GetValueOrDefault(actId);

    public long GetFinishTime(EFunction func)
    {
        foreach (int id in LimitedTimeActivity.Keys)
            if (LimitedTimeActivity.Get(id)!.FuncType == func) return GetFinishTime(id);
        return 0;
    }

    public bool GetActivityOpenStatus(EFunction func) => activityOpenStatus.Contains(func);

    /// <summary>This is an event, and it rests or another one has its turn.</summary>
    public bool IsAway(EFunction func) => !GetActivityOpenStatus(func) && LimitedTimeActivity.Keys.Any(id => LimitedTimeActivity.Get(id)!.FuncType == func);

    /// <summary>The publisher allows this kind of event.</summary>
    public static bool CheckAllowOpen(EFunction func) => func switch
    {
        EFunction.PetLottery => ABConfig.petLotteryABConfig.Open,
        EFunction.CustomFund => ABConfig.customActivity.IsOpen(),
        EFunction.DiceGame => ABConfig.diceGameOpen.Open,
        _ => true,
    };

    public void Destroy()
    {
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, CheckNewUnlock);
        StopTimers();
    }

    /// <summary>Lets the next event of each group begin whose turn has come, and watches for the ends of those that run.</summary>
    public void CheckActiveActivities()
    {
        long now = Utils.GetTime();
        foreach (int group in LimitedTimeActivityGroup.Keys) CheckGroup(LimitedTimeActivityGroup.Get(group)!, now);
        StopTimers();
        activityOpenStatus.Clear();
        foreach ((int group, int id) in GroupActivityDic)
            if (LimitedTimeActivity.Exist(id)) Watch(group, LimitedTimeActivity.Get(id)!, now);
        MessageCenter.Announce(MessageConst.LimitedTimeActivityRefresh);
    }

    void CheckGroup(LimitedTimeActivityGroup.Data group, long now)
    {
        int next = 0;
        int missed = 0;
        if (GroupActivityDic.TryGetValue(group.GroupId, out int current))
        {
            // One that has left the table keeps its days, and no rest.
            LimitedTimeActivity.Data? last = LimitedTimeActivity.Exist(current) ? LimitedTimeActivity.Get(current) : null;
            long restEnd = last == null ? GetFinishTime(current) : AddDays(SetBackFinishTime(last), last.Interval);
            if (now < restEnd) return;
            if (last != null) Settle(last);
            next = Array.IndexOf(group.Actitivies, current) + 1;
            missed = (Utils.ToLocalTime(now).Date - Utils.ToLocalTime(restEnd).Date).Days;
        }
        // Those that can't come now are passed over, and cost nobody his turn.
        List<LimitedTimeActivity.Data> candidates = [.. group.Actitivies[next..].Concat(group.Actitivies[..next])
            .Where(LimitedTimeActivity.Exist).Select(static id => LimitedTimeActivity.Get(id)!)
            .Where(row => FunctionUnlockMgr.Instance.IsUnlock(row.FuncType) && CheckAllowOpen(row.FuncType) && !HasTurnElsewhere(group.GroupId, row, now))];
        if (candidates.Count == 0) return;
        for (int turn = 0; ; turn++)
        {
            LimitedTimeActivity.Data candidate = candidates[turn % candidates.Count];
            int cycle = Math.Max(candidate.OpenDays + candidate.Interval, 1);
            if (missed < cycle)
            {
                ActiveActivity(group.GroupId, candidate, missed);
                return;
            }
            missed -= cycle;
        }
    }

    /// <summary>An update may move an event to another group while it runs. It goes on, and rests, before it has its turn there.</summary>
    bool HasTurnElsewhere(int groupId, LimitedTimeActivity.Data activity, long now) =>
        GroupActivityDic.Any(other => other.Key != groupId && other.Value == activity.ID) && now < AddDays(GetFinishTime(activity.ID), activity.Interval);

    /// <summary>Lets an event begin, some days late perhaps: then it is shorter, or over already.</summary>
    void ActiveActivity(int groupId, LimitedTimeActivity.Data configAct, int passDays)
    {
        // The group that it has left doesn't wait for its end again.
        foreach (int other in GroupActivityDic.Keys.Where(key => key != groupId && GroupActivityDic[key] == configAct.ID).ToList())
            GroupActivityDic.Remove(other);
        GroupActivityDic[groupId] = configAct.ID;
        long finish = ActivityFinishTimeDic[configAct.ID] = AddDays(Utils.GetZeroTime(), configAct.OpenDays - passDays);
        GetData().activityDaysDic[configAct.ID] = configAct.OpenDays;
        Save();
        DLog.LogFormat("组[{0}] 激活了活动[{1}] 结束时间[{2}]", groupId, configAct.ID, finish);
        if (configAct.FuncType == EFunction.DiceGame) DiceGameManager.Instance.ReOpen();
        else if (configAct.FuncType == EFunction.PetLottery) PetManager.Instance.ReOpenPetLottery();
        else if (configAct.FuncType == EFunction.CustomFund) ActivityManager.ReOpenCustomGift();
    }

    /// <summary>
    /// An event that began while the clock was ahead doesn't last longer for it. Its own length counts: that in the table may be another by now, or on a device
    /// that lacks an update.
    /// </summary>
    long SetBackFinishTime(LimitedTimeActivity.Data activity)
    {
        long latest = AddDays(Utils.GetZeroTime(), GetData().activityDaysDic.GetValueOrDefault(activity.ID, activity.OpenDays));
        if (GetFinishTime(activity.ID) <= latest) return GetFinishTime(activity.ID);
        Save();
        return ActivityFinishTimeDic[activity.ID] = latest;
    }

    void Watch(int group, LimitedTimeActivity.Data activity, long now)
    {
        long finish = GetFinishTime(activity.ID);
        if (now < finish)
        {
            activityOpenStatus.Add(activity.FuncType);
            Await(groupFinishTimerDic, group, finish - now, () =>
            {
                activityOpenStatus.Remove(activity.FuncType);
                Settle(activity);
                MessageCenter.Announce(MessageConst.LimitedTimeActivityRefresh);
            });
        }
        else Settle(activity);
        Await(groupNextTimerDic, group, AddDays(finish, activity.Interval) - now, CheckActiveActivities);
    }

    /// <summary>Pays what the player has reached in an event that is over, and left there. Once: what he does afterwards counts for nothing.</summary>
    void Settle(LimitedTimeActivity.Data activity)
    {
        long finish = GetFinishTime(activity.ID);
        if (GetData().settledFinishTimeDic.GetValueOrDefault(activity.ID) == finish) return;
        GetData().settledFinishTimeDic[activity.ID] = finish;
        Save();
        if (activity.FuncType == EFunction.DiceGame) DiceGameManager.Instance.PayLeftovers();
        else if (activity.FuncType == EFunction.PetLottery) PetManager.Instance.PayLotteryLeftovers();
    }

    /// <summary>
    /// From midnight to midnight, also when the clocks change between them. On a journey the nearest one counts: what was midnight at home is
    /// another hour there.
    /// </summary>
    static long AddDays(long time, int days) => Utils.ToSeconds(Utils.ToLocalTime(time).AddHours(12).Date.AddDays(days));

    /// <summary>The entry goes before the call, which may set a new one.</summary>
    static void Await(Dictionary<int, CountDownTimer> timers, int group, long seconds, Action onEnd)
    {
        CountDownTimer? countdown = TimerMgr.Instance.StartCountDownTimer((int)seconds, left =>
        {
            if (left > 0 || !timers.Remove(group, out CountDownTimer? ended)) return;
            ended.Destroy();
            GameSaveManager.Instance.KeepHouse(onEnd);
        });
        if (countdown != null) timers[group] = countdown;
    }

    void StopTimers()
    {
        foreach (Dictionary<int, CountDownTimer> timers in (ReadOnlySpan<Dictionary<int, CountDownTimer>>)[groupFinishTimerDic, groupNextTimerDic])
        {
            foreach (CountDownTimer countdown in timers.Values) countdown.Destroy();
            timers.Clear();
        }
    }

    void CheckNewUnlock(object[] args)
    {
        CheckActiveActivities();
        if (args is not [List<EFunction> unlocked, ..]) return;
        // Whoever reaches an event's level is there already: today's visit counts.
        if (unlocked.Contains(EFunction.DiceGame)) DiceGameManager.Instance.NewUnlock();
        if (unlocked.Contains(EFunction.PetLottery)) TaskManager.Instance.DoneTaskType(ETaskSystem.PetLottery, ETaskType.Login, 1);
    }
}
