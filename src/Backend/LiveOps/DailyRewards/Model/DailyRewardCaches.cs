using Quelto.Norvek.Storage;

namespace Quelto.Norvek.DailyRewards.Internal;

/// <summary>The player's daily rewards as the backend last told them, by the container, or place in its schedule, where they are on.</summary>
[StorageObject("dailyrewarddatacache", true, true)]
public sealed class DailyRewardDataCache : StorageObject<DailyRewardDataCache>
{
    public Dictionary<string, DailyRewardData?> DataByContainerId { get; set; } = [];
}

/// <summary>Daily rewards that were claimed and have no answer yet. Should it be lost, the player still hears of what he got.</summary>
[StorageObject("pendingdailyrewardclaims", true, true)]
public sealed class PendingDailyRewardClaimsCache : StorageObject<PendingDailyRewardClaimsCache>
{
    public List<PendingClaim> Claims { get; set; } = [];
}

public sealed class PendingClaim
{
    public string ContainerId { get; set; } = "";
    public string TrackId { get; set; } = "";
    public int StepNum { get; set; }
}
