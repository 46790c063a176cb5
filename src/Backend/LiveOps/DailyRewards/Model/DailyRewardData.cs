namespace Quelto.Norvek.DailyRewards;

/// <summary>Whether a streak goes on. The backend knows no streak that hasn't started.</summary>
public enum DailyRewardStreakStatus { NotStarted, Running, Stopped }

public enum DailyRewardTrackGoalStatus { NotReached, Unclaimed, Claimed }

/// <summary>All that a container has for its player. The backend's word is the last one on everything in it.</summary>
public class DailyRewardData
{
    public DailyRewardStreakData? Streak { get; set; }
    public List<DailyRewardTrack> Tracks { get; set; } = [];
}

public class DailyRewardStreakData
{
    public DailyRewardStreakStatus Status { get; set; }

    /// <summary>Days in a row.</summary>
    public int StreakLength { get; set; }
    public CycleTiming? CurrentCycleTiming { get; set; }
}

/// <summary>The day as seen from the moment in which this came: seconds since its start and its end, below 0 for what lies ahead.</summary>
public class CycleTiming
{
    public int StartDeltaSeconds { get; set; }
    public int EndDeltaSeconds { get; set; }
}

public class DailyRewardTrack
{
    public string? TrackId { get; set; }
    public int CurrentStep { get; set; }
    public List<DailyRewardTrackGoal> Steps { get; set; } = [];
    public int ParticipationCount { get; set; }
}

public class DailyRewardTrackGoal
{
    public DailyRewardTrackGoalStatus Status { get; set; }
    public int StepNum { get; set; }
    public Dictionary<string, int> Rewards { get; set; } = [];
}

public class DailyRewardConfig
{
    public int CycleDurationSecs { get; set; }
}
