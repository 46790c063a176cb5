using System.Globalization;
using ConfigData;

namespace GamePlay.Manager;

/// <summary>
/// Festivals have fixed dates. While one runs, its candy lies in the battles, and all that the player has gathered is the progress
/// of its passes.
/// </summary>
public sealed partial class FestivalActivityManager : SingletonObject<FestivalActivityManager>
{
    /// <summary>Stands in a date for any year.</summary>
    const string EveryYear = "yyyy";

    /// <summary>Seconds to a festival that is too far away for a countdown.</summary>
    const int TooFar = int.MaxValue - 1;

    /// <summary>The next begin or end of a festival.</summary>
    CountDownTimer? boundaryTimer;

    /// <summary>The festival that runs now.</summary>
    public FestivalActivity.Data? Current { get; private set; }

    /// <summary>A festival runs, and the player may take part.</summary>
    public bool IsOpen => Current != null && FunctionUnlockMgr.Instance.IsUnlock(Current.FuncType);

    public List<int> CurrentPassIds => [.. Current?.PassIds ?? []];

    /// <summary>How long the festival still lasts. In its last second the dates of the next year's count already, which hasn't begun.</summary>
    public int RemainSeconds => TryGetSeconds(Current, out long start, out long end) && start <= Utils.GetTime() ? (int)Math.Max(0, end - Utils.GetTime()) : 0;

    public int FundPoint => GetFundPoint(Current);

    public void Init()
    {
        StopListening();
        MessageCenter.Register(MessageConst.BattleInited, OnBattleInited);
        MessageCenter.Register(MessageConst.BattleSurvivorRescued, OnSurvivorRescued);
        MessageCenter.Register(MessageConst.BattleDoorFixFromBroken, OnDoorFixFromBroken);
        InitDot();
        RefreshCurrent();
    }

    public override void Destroy()
    {
        StopListening();
        boundaryTimer?.Destroy();
        Current = null;
        base.Destroy();
    }

    /// <summary>Looks which festival runs, and waits for the next change.</summary>
    public void RefreshCurrent()
    {
        boundaryTimer?.Destroy();
        boundaryTimer = null;
        FestivalActivity.Data? running = null;
        long boundary = TooFar;
        if (ABConfig.festivalActivityABConfig.Open)
        {
            long now = Utils.GetTime();
            foreach (int id in FestivalActivity.Keys)
            {
                FestivalActivity.Data festival = FestivalActivity.Get(id)!;
                if (!TryGetSeconds(festival, out long start, out long end) || now > end) continue;
                if (start <= now) running = festival;
                boundary = Math.Min(boundary, start <= now ? end - now + 1 : start - now);
            }
        }
        if (running != Current)
        {
            Current = running;
            DLog.Log(running == null ? "节日活动结束" : $"节日活动开启[{running.Name}] 结束时间[{running.EndTime}]");
            MessageCenter.Announce(MessageConst.FestivalActivityChanged);
            if (!IsOpen) UnmarkDoors();
        }
        SettlePasses();
        if (boundary < TooFar) boundaryTimer = TimerMgr.Instance.StartCountDownTimer((int)boundary, OnBoundary);
    }

    /// <summary>When a festival begins and ends. One that comes each year is over only until the next.</summary>
    public static bool TryParseTime(FestivalActivity.Data? config, out DateTime startTime, out DateTime endTime)
    {
        startTime = endTime = default;
        if (config == null) return false;
        DateTime now = Utils.GetTimeNow();
        if (!TryParse(config.StartTime, now.Year, out startTime) || !TryParse(config.EndTime, now.Year, out endTime))
        {
            DLog.LogError($"节日活动[{config.ID}]时间配置错误 StartTime[{config.StartTime}] EndTime[{config.EndTime}]");
            return false;
        }
        if (!config.EndTime!.Contains(EveryYear, StringComparison.Ordinal)) return true;
        // One that lasts over New Year began last year, or ends next year.
        if (startTime > endTime && now <= endTime) startTime = startTime.AddYears(-1);
        else if (startTime > endTime) endTime = endTime.AddYears(1);
        else if (now > endTime) (startTime, endTime) = (startTime.AddYears(1), endTime.AddYears(1));
        return true;
    }

    /// <summary>When a festival begins and ends, in Unix seconds: they go on when the clocks change.</summary>
    static bool TryGetSeconds(FestivalActivity.Data? config, out long start, out long end)
    {
        bool isKnown = TryParseTime(config, out DateTime startTime, out DateTime endTime);
        (start, end) = isKnown ? (Utils.ToSeconds(startTime), Utils.ToSeconds(endTime)) : default;
        return isKnown;
    }

    /// <summary>What the player holds of the money that a festival's candy turns into.</summary>
    public static int GetFundPoint(FestivalActivity.Data? config) =>
        config is { CandyMoneyId: > 0 } && BattleMoney.Exist(config.CandyMoneyId) && BattleMoney.Get(config.CandyMoneyId) is { ExchangeID: > 0 } candy
            ? MoneyManager.Instance.GetMoneyNum(candy.ExchangeID)
            : 0;

    /// <summary>How far the player is in a pass; false when it is no festival's.</summary>
    public bool TryGetPassPoint(int passId, out int point)
    {
        if (TryGetPassPoint(Current, passId, out point)) return true;
        foreach (int id in FestivalActivity.Keys)
            if (TryGetPassPoint(FestivalActivity.Get(id), passId, out point)) return true;
        return false;
    }

    public static bool TryGetPassPoint(FestivalActivity.Data? config, int passId, out int point)
    {
        bool isItsPass = config?.PassIds.Contains(passId) == true;
        point = isItsPass ? GetFundPoint(config) : 0;
        return isItsPass;
    }

    void OnBoundary(int left)
    {
        if (left > 0) return;
        boundaryTimer = null;
        GameSaveManager.Instance.KeepHouse(RefreshCurrent);
    }

    internal static bool TryParse(string? text, int year, out DateTime time) =>
        DateTime.TryParse(text?.Replace(EveryYear, year.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal), CultureInfo.InvariantCulture, out time);
}
