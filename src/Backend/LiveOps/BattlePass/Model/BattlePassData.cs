namespace Quelto.Norvek.BattlePass;

/// <summary>What a player has of one battle pass: his tokens, and the tracks on which they reach milestones with a reward.</summary>
public class BattlePassData
{
    /// <summary>What the player has gathered. "tokens" reach the milestones; claimed rewards are counted here, too.</summary>
    public Dictionary<string, int> Balance { get; set => field = value ?? []; } = [];
    public Dictionary<string, BattlePassTrackData> Tracks { get; set => field = value ?? []; } = [];

    /// <summary>How often he has claimed the infinite reward.</summary>
    public int InfiniteClaimCount { get; set; }

    /// <summary>Whatever else the backend says of it.</summary>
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

/// <summary>A row of milestones, each with a reward.</summary>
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

/// <summary>A reward, and how many tokens the player needs to reach it. He doesn't spend them.</summary>
public class BattlePassMilestoneData
{
    public BattlePassMilestoneStatus Status { get; set; }
    public Dictionary<string, string> Tags { get; set => field = value ?? []; } = [];
    public Dictionary<string, int> Requirements { get; set => field = value ?? []; } = [];
    public Dictionary<string, int> Rewards { get; set => field = value ?? []; } = [];
}

/// <summary>The infinite reward: the player can buy it again and again, for tokens.</summary>
public class BattlePassInfiniteRewardConfig
{
    public bool Enabled { get; set; }

    /// <summary>What each claim costs.</summary>
    public Dictionary<string, int> Requirements { get; set => field = value ?? []; } = [];
    public Dictionary<string, int> Rewards { get; set => field = value ?? []; } = [];

    /// <summary>Below 1 there is no limit.</summary>
    public int MaxClaims { get; set; }
}

/// <summary>When a season begins and ends.</summary>
public class BattlePassConfig
{
    public TimingData? Timing { get; set; }
}
