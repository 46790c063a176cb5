namespace Quelto.Norvek.BattlePass;

/// <summary>The player's state of one battle pass.</summary>
public class BattlePassData
{
    /// <summary>Amounts by currency; "tokens" reach the milestones.</summary>
    public Dictionary<string, int> Balance { get; set => field = value ?? []; } = [];
    public Dictionary<string, BattlePassTrackData> Tracks { get; set => field = value ?? []; } = [];
    public int InfiniteClaimCount { get; set; }
    public Dictionary<string, string> Tags { get; set => field = value ?? []; } = [];

    /// <summary>The reward that can be claimed again and again; null when there is none.</summary>
    public BattlePassInfiniteRewardConfig? InfiniteReward { get; set; }

    internal IEnumerable<(string Id, BattlePassTrackData Track)> TracksInOrder() => Tracks.Where(static track => track.Value != null)
        .OrderBy(static track => track.Key, StringComparer.Ordinal).Select(static track => (track.Key, track.Value));

    internal BattlePassTrackData? FindTrack(string? trackId) => string.IsNullOrEmpty(trackId) ? null : Tracks.GetValueOrDefault(trackId);

    internal void AddToBalance(Dictionary<string, int> amounts, int times = 1)
    {
        foreach ((string key, int amount) in amounts) Balance[key] = Balance.GetValueOrDefault(key) + amount * times;
    }
}

public class BattlePassTrackData
{
    /// <summary>A paid track is locked until it is bought.</summary>
    public bool Locked { get; set; }

    /// <summary>By number. Numbers may leave gaps.</summary>
    public Dictionary<int, BattlePassMilestoneData> Milestones { get; set => field = value ?? []; } = [];

    internal IEnumerable<(int Number, BattlePassMilestoneData Milestone)> MilestonesInOrder() =>
        Milestones.Where(static one => one.Value != null).OrderBy(static one => one.Key).Select(static one => (one.Key, one.Value));
}

public enum BattlePassMilestoneStatus { Unclaimed = 0, Claimed = 1 }

public class BattlePassMilestoneData
{
    public BattlePassMilestoneStatus Status { get; set; }
    public Dictionary<string, string> Tags { get; set => field = value ?? []; } = [];
    public Dictionary<string, int> Requirements { get; set => field = value ?? []; } = [];
    public Dictionary<string, int> Rewards { get; set => field = value ?? []; } = [];
}

public class BattlePassInfiniteRewardConfig
{
    public bool Enabled { get; set; }

    /// <summary>What each claim costs.</summary>
    public Dictionary<string, int> Requirements { get; set => field = value ?? []; } = [];
    public Dictionary<string, int> Rewards { get; set => field = value ?? []; } = [];

    /// <summary>Below 1 there is no limit.</summary>
    public int MaxClaims { get; set; }
}

public class BattlePassConfig
{
    public TimingData? Timing { get; set; }
}
