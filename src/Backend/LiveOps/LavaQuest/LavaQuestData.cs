namespace Quelto.Norvek.LavaQuest;

/// <summary>How a run of the lava quest stands. A won one becomes claimed when the player takes its prize.</summary>
public enum LavaQuestRunState { Unspecified, Active, Won, Lost, Claimed }

/// <summary>
/// What is known of the player's lava quest in one container, a place in the server's schedule. It is changed in place, so whoever holds it sees later changes,
/// too.
/// </summary>
public class LavaQuestData
{
    /// <summary>The current run, or the last one.</summary>
    public LavaQuestRun? Run { get; set; }

    /// <summary>The pause after a defeat, as the server measured it.</summary>
    public TimingData? Cooldown { get; set; }

    /// <summary>How many runs the player has begun here.</summary>
    public int StartedCount { get; set; }
    public LavaQuestInfo? Info { get; set; }
}

/// <summary>One climb through the levels, beside a crowd of which fewer and fewer are left. It ends with a prize at the top, or with a defeat.</summary>
public class LavaQuestRun
{
    /// <summary>A newer run has a higher one.</summary>
    public int RunId { get; set; }

    /// <summary>The levels won so far.</summary>
    public int CurrentStep { get; set; }
    public int CurrentSurvivors { get; set; }
    public LavaQuestRunState State { get; set; }
    public bool Claimed { get; set; }
    public Dictionary<string, int> Prize { get; set; } = [];

    /// <summary>How many of the crowd are left at the start, after one won level, after two, and so on.</summary>
    public List<int> SurvivorsPerStep { get; set; } = [];

    /// <summary>The prize once the run is won; empty before.</summary>
    public Dictionary<string, int> EarnedReward { get; set; } = [];
    public int ResurrectCount { get; set; }
}

/// <summary>The quest's rules in the current cycle. In each cycle the prize can be won once.</summary>
public class LavaQuestInfo
{
    public TimingData? CurrentCycleTiming { get; set; }

    /// <summary>The levels that win a run; 0 when the server didn't say.</summary>
    public int TotalLevels { get; set; }
    public int TotalParticipants { get; set; }
    public Dictionary<string, int> Prize { get; set; } = [];
    public Dictionary<string, string> Tags { get; set; } = [];
    public LavaQuestResurrectSettings? ResurrectSettings { get; set; }
    public LavaQuestRunFailuresConfig? FailureConfig { get; set; }
}

/// <summary>How often the player may go on after a defeat.</summary>
public class LavaQuestResurrectSettings
{
    /// <summary>The resurrections in each run.</summary>
    public int MaxResurrect { get; set; }
}

/// <summary>What a lost run costs the player.</summary>
public class LavaQuestRunFailuresConfig
{
    /// <summary>0 lets the player try again in the same cycle.</summary>
    public int MaxFailures { get; set; }

    /// <summary>The pause before the next run.</summary>
    public int FailureCooldownSeconds { get; set; }
}

public class LavaQuestConfig
{
    public int CycleDurationSecs { get; set; }
}
