namespace Quelto.Norvek.DailyRewards;

/// <summary>Whether the player has come every day so far. The backend knows no streak that hasn't started.</summary>
public enum DailyRewardStreakStatus { NotStarted, Running, Stopped }

/// <summary>Whether the player has come as far as a reward, and whether he has taken it.</summary>
public enum DailyRewardTrackGoalStatus { NotReached, Unclaimed, Claimed }

/// <summary>What a player has of his daily rewards: a streak of days, and the rewards that it brings. Only the backend ever changes it.</summary>
public class DailyRewardData
{
    public DailyRewardStreakData? Streak { get; set; }
    public List<DailyRewardTrack> Tracks { get; set; } = [];
}

/// <summary>The days on which the player has come without leaving one out.</summary>
public class DailyRewardStreakData
{
    public DailyRewardStreakStatus Status { get; set; }

    /// <summary>Days in a row.</summary>
    public int StreakLength { get; set; }

    /// <summary>When the present day began, and when it ends.</summary>
    public CycleTiming? CurrentCycleTiming { get; set; }
}

/// <summary>A day as seen from the moment in which the backend answered: seconds since its start and its end, below 0 for what lies ahead.</summary>
public class CycleTiming
{
    public int StartDeltaSeconds { get; set; }
    public int EndDeltaSeconds { get; set; }
}

/// <summary>A row of steps, each with a reward. Each day of the streak takes the player one step on.</summary>
public class DailyRewardTrack
{
    public string? TrackId { get; set; }

    /// <summary>The step that the player has reached, counted from 1.</summary>
    public int CurrentStep { get; set; }
    public List<DailyRewardTrackGoal> Steps { get; set; } = [];

    /// <summary>How often the player has begun the track. After the last step it begins again.</summary>
    public int ParticipationCount { get; set; }
}

/// <summary>A step of a track and its reward.</summary>
public class DailyRewardTrackGoal
{
    public DailyRewardTrackGoalStatus Status { get; set; }
    public int StepNum { get; set; }

    /// <summary>How much of what.</summary>
    public Dictionary<string, int> Rewards { get; set; } = [];
}

public class DailyRewardConfig
{
    /// <summary>The length of what counts as a day.</summary>
    public int CycleDurationSecs { get; set; }
}
