namespace Quelto.Norvek.DailyRewards;

/// <summary>The backend's verdict, and what the container has now if it said so.</summary>
public class DailyRewardClaimResult
{
    public bool Success { get; set; }
    public DailyRewardData? Data { get; set; }
}

/// <inheritdoc cref="DailyRewardClaimResult"/>
public class DailyRewardForfeitResult
{
    public bool Success { get; set; }
    public DailyRewardData? Data { get; set; }
}

/// <inheritdoc cref="DailyRewardClaimResult"/>
public class DailyRewardResurrectResult
{
    public bool Success { get; set; }
    public DailyRewardData? Data { get; set; }
}

public class DailyRewardClaimAllPendingRewardsResult
{
    /// <summary>All that was granted, together.</summary>
    public Dictionary<string, int> Rewards { get; set; } = [];
    public DailyRewardData? Data { get; set; }
}

/// <summary>Several containers have the track that was named without one.</summary>
public class AmbiguousContainerException(string trackId, IReadOnlyList<string> containerIds) : InvalidOperationException(FormatMessage(trackId, containerIds))
{
    public string TrackId { get; } = trackId;
    public IReadOnlyList<string> ContainerIds { get; } = containerIds;

    static string FormatMessage(string trackId, IReadOnlyList<string> containerIds)
    {
        ArgumentNullException.ThrowIfNull(trackId);
        ArgumentNullException.ThrowIfNull(containerIds);
        if (containerIds.Count < 2) throw new ArgumentException("At least two container IDs are required.", nameof(containerIds));
        return $"Track '{trackId}' exists in multiple containers: [{string.Join(", ", containerIds)}]. IDailyRewardsService.ClaimAsync cannot infer the target " +
            $"container automatically. Pass an explicit containerId: use GetContainer(\"{containerIds[0]}\").ClaimAsync(\"{trackId}\", stepNum) " +
            $"instead of ClaimAsync(\"{trackId}\", stepNum).";
    }
}
