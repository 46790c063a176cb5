namespace Quelto.Norvek.DailyRewards;

/// <summary>Whether the player gets the reward, and what he has since if the backend says so.</summary>
public class DailyRewardClaimResult
{
    public bool Success { get; set; }
    public DailyRewardData? Data { get; set; }
}

/// <summary>Whether a broken streak was started anew, and what the player has since if the backend says so.</summary>
public class DailyRewardForfeitResult
{
    public bool Success { get; set; }
    public DailyRewardData? Data { get; set; }
}

/// <summary>Whether a broken streak goes on, and what the player has since if the backend says so.</summary>
public class DailyRewardResurrectResult
{
    public bool Success { get; set; }
    public DailyRewardData? Data { get; set; }
}

public class DailyRewardClaimAllPendingRewardsResult
{
    /// <summary>The sum of all rewards that were claimed.</summary>
    public Dictionary<string, int> Rewards { get; set; } = [];
    public DailyRewardData? Data { get; set; }
}

/// <summary>A claim named only its track, and several containers have one of that name.</summary>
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
