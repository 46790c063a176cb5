using System.Globalization;

namespace GamePlay.Manager;

// The power fund: its level rises with the power that the player spends, and it begins anew after some days.
public sealed partial class LevelPassManager
{
    static bool IsPowerFundOpen => ABConfig.petABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.LevelPassPower);

    static DateTime NextEnd => Utils.GetTimeNow().AddDays(Constants.POWER_FUND_RESET_DAY_LENGTH);

    /// <summary>The end of the fund's period; null when none has begun.</summary>
    public static DateTime? PowerFundEnd =>
        DateTime.TryParse(ChapterManager.Instance.PowerResetTime, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out DateTime end) ? end : null;

    /// <summary>Starts the next period when the last one is over.</summary>
    public void CheckPowerFundReset()
    {
        if (!IsPowerFundOpen)
        {
            DLog.Log("体力基金没解锁");
            return;
        }
        DateTime now = Utils.GetTimeNow();
        DLog.Log($"计算体力基金,当前系统时间:{now:o}");
        if (PowerFundEnd is { } end)
        {
            DLog.Log($"体力基金当前时间:{end:o}");
            // A period that began while the clock was ahead doesn't last longer for it.
            if (end > NextEnd) SetEnd(NextEnd);
            if (end > now) return;
            DLog.Log("体力基金加一个周期");
            PayLeftovers(PowerPasses, ChapterManager.Instance.PowerLv);
        }
        else DLog.Log("激活体力基金时间");
        RestartPowerFund();
    }

    /// <summary>Everybody begins at its first level again, and has yet to buy.</summary>
    public static void RestartPowerFund()
    {
        PurchaseManager.Instance.ResetFundData(PowerPasses);
        SetEnd(NextEnd);
        ChapterManager.Instance.PowerExp = 0;
        ChapterManager.Instance.PowerLv = 0;
    }

    /// <summary>The power to spend for the fund's next level.</summary>
    public static int GetPowerFundLevelUpExp()
    {
        int[] steps = Constants.POWER_FUND_LEVEL_UP_EXP;
        return steps[Math.Min(ChapterManager.Instance.PowerLv, steps.Length - 1)];
    }

    static void SetEnd(DateTime end) => ChapterManager.Instance.PowerResetTime = end.ToString("o", CultureInfo.InvariantCulture);
}
