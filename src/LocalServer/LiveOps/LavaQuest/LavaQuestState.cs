using Status = Norvek.Protobuf.LavaQuestRunStatus;

namespace LocalServer.LiveOps.LavaQuest;

/// <summary>A player's quest.</summary>
sealed class LavaQuestState
{
    /// <summary>
    /// Ids rise for ever: a game takes a lower one for something old, and pays each run's prize once. So they follow the clock, which goes on when
    /// the server is restored from a copy or the player gets a new account.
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

/// <summary>One climb. A cycle lasts a day, and only a prize that nobody has claimed outlives it.</summary>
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

    /// <summary>A defeat that is yet to come is from when the clock was ahead.</summary>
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
        if (Status == Status.LavaQuestRunStateClaimed || (Status == Status.LavaQuestRunStateWon && !isWon)) return;
        if (Status == Status.LavaQuestRunStateLost && resurrections <= Resurrections && !isWon) return;
        if (isLost && resurrections < Resurrections) return;
        Step = Math.Clamp(report.CurrentStep, Step, Levels);
        Resurrections = Math.Max(Resurrections, resurrections);
        if (Status != Status.LavaQuestRunStateWon || report.RunStatus == Status.LavaQuestRunStateClaimed)
            Status = isWon || isLost ? report.RunStatus : Status.LavaQuestRunStateRunning;
        // The server's clock may have been ahead when the run began.
        if (isLost) Lose(Math.Clamp(report.UpdatedAtUnix, Math.Min(StartedAt, now), now));
    }

    void Lose(long time)
    {
        LostAt = time;
        if (Step < Survivors.Length) Survivors[Step] = Math.Max(0, Survivors[Step] - 1);
    }
}
