using System.Globalization;

namespace GamePlay.Manager;

// The power fund: its level rises with the power that the player spends, and it begins anew after some days.
public sealed partial class LevelPassManager
{
    static bool IsPowerFundOpen => ABConfig.petABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.LevelPassPower);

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
        ChapterManager chapters = ChapterManager.Instance;
        DateTime now = Utils.GetTimeNow(), nextEnd = now.AddDays(Constants.POWER_FUND_RESET_DAY_LENGTH);
        DLog.Log($"计算体力基金,当前系统时间:{now:o}");
        if (PowerFundEnd is { } end)
        {
            DLog.Log($"体力基金当前时间:{end:o}");
            // A period that began while the clock was ahead doesn't last longer for it.
            if (end > nextEnd) SetEnd(nextEnd);
            if (end > now) return;
            DLog.Log("体力基金加一个周期");
            PayLeftovers(PowerPasses, chapters.PowerLv);
        }
        else DLog.Log("激活体力基金时间");
        PurchaseManager.Instance.ResetFundData(PowerPasses);
        SetEnd(nextEnd);
        chapters.PowerExp = 0;
        chapters.PowerLv = 0;
    }

    /// <summary>The power to spend for the fund's next level.</summary>
    public static int GetPowerFundLevelUpExp()
    {
        int[] steps = Constants.POWER_FUND_LEVEL_UP_EXP;
        return steps[Math.Min(ChapterManager.Instance.PowerLv, steps.Length - 1)];
    }

    static void SetEnd(DateTime end) => ChapterManager.Instance.PowerResetTime = end.ToString("o", CultureInfo.InvariantCulture);
}
