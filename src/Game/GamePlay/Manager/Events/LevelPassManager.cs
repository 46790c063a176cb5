namespace GamePlay.Manager;

/// <summary>Passes and their rewards.</summary>
public sealed class LevelPassManager : SingletonMgr<LevelPassManager, ServerPassData>, IBaseMgr
{
    /// <summary>The claimed steps of each pass.</summary>
    public Dictionary<int, List<int>> PassStatus => GetData().passStatus;

    public void Init() { }

    public void LaterInit() { }

    /// <summary>Starts the next period of the power fund when the last one is over.</summary>
    public void CheckPowerFundReset() { }

    /// <summary>The power to spend for the fund's next level.</summary>
    public static int GetPowerFundLevelUpExp()
    {
        int[] steps = Constants.POWER_FUND_LEVEL_UP_EXP;
        return steps[Math.Min(ChapterManager.Instance.PowerLv, steps.Length - 1)];
    }

    public void Destroy() { }
}
