using Status = Norvek.Protobuf.LavaQuestRunStatus;

namespace LocalServer.LiveOps.LavaQuest;

/// <summary>A player's lava quest: his present run, and what is known of those before.</summary>
sealed class LavaQuestState
{
    /// <summary>
    /// Ids rise for ever: a game takes a lower one for something old, and pays each run's prize once. So they follow the clock, which goes on when
    /// the server is restored from a copy or the player gets a new account. They count its minutes: the seconds outgrow an int in 2038.
    /// </summary>
    public int LastRunId { get; set; }
    public int StartedCount { get; set; }
    public LavaQuestRun? Run { get; set; }

    public void Start(long now)
    {
        StartedCount++;
        LastRunId = (int)Math.Max(LastRunId + 1, now / 60);
        Run = new() { Id = LastRunId, StartedAt = now };
    }
}

/// <summary>One climb through the levels of the lava quest. It ends with its cycle, which lasts a day, unless its prize is still to be claimed.</summary>
sealed class LavaQuestRun
{
    public const int CycleDuration = 86_400, Levels = 7, Participants = 100, MaxResurrections = 1, Cooldown = 1800;

    public int Id { get; init; }
    public long StartedAt { get; init; }
    public Status Status { get; set; } = Status.LavaQuestRunStateRunning;
    public int Step { get; set; }
    public int Resurrections { get; set; }
    public long LostAt { get; set; }

    /// <summary>How many participants are left after each level.</summary>
    public int[] Survivors { get; set; } = [Participants, 72, 53, 39, 28, 19, 12, 7];

    public long CooldownEnd => LostAt + Cooldown;

    /// <summary>Whether the pause after a defeat goes on. A defeat that lies in the future was noted while the clock was ahead, and needs none.</summary>
    public bool IsCoolingDown(long now) => Status == Status.LavaQuestRunStateLost && LostAt <= now && now < CooldownEnd;

    public static long CycleAt(long time) => time / CycleDuration;

    public bool IsOver(long now) => CycleAt(StartedAt) != CycleAt(now) && Status != Status.LavaQuestRunStateWon;

    /// <summary>
    /// Takes over what the player has done on one of his devices since its last report. A defeat ends the run on all of them, unless he has risen
    /// from it or won on another: he gets one prize, and no second run in its place.
    /// </summary>
    public void Merge(Wire.LavaQuestRunState report, long now)
    {
        int resurrections = Math.Min(report.ResurrectCount, MaxResurrections);
        bool isWon = report.RunStatus is Status.LavaQuestRunStateWon or Status.LavaQuestRunStateClaimed && report.CurrentStep >= Levels;
        bool isLost = report.RunStatus == Status.LavaQuestRunStateLost;
        bool hasWonAlready = Status == Status.LavaQuestRunStateClaimed || (Status == Status.LavaQuestRunStateWon && !isWon);
        bool hasLostAlready = Status == Status.LavaQuestRunStateLost && resurrections <= Resurrections && !isWon;
        bool hasRisenSince = isLost && resurrections < Resurrections;
        if (hasWonAlready || hasLostAlready || hasRisenSince) return;
        Step = Math.Clamp(report.CurrentStep, Step, Levels);
        Resurrections = Math.Max(Resurrections, resurrections);
        // A run that is won stays won until its prize is claimed.
        if (Status != Status.LavaQuestRunStateWon || report.RunStatus == Status.LavaQuestRunStateClaimed)
            Status = isWon || isLost ? report.RunStatus : Status.LavaQuestRunStateRunning;
        // The server's clock may have been ahead when the run began.
        if (isLost) Lose(Math.Clamp(report.UpdatedAtUnix, Math.Min(StartedAt, now), now));
    }

    void Lose(long time)
    {
        LostAt = time;
        // The player was one of those who were left.
        if (Step < Survivors.Length) Survivors[Step] = Math.Max(0, Survivors[Step] - 1);
    }
}
