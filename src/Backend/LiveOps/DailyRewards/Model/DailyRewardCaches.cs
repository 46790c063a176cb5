using Quelto.Norvek.Storage;

namespace Quelto.Norvek.DailyRewards.Internal;

/// <summary>What each container had when the backend was last asked.</summary>
[StorageObject("dailyrewarddatacache", true, true)]
public sealed class DailyRewardDataCache : StorageObject<DailyRewardDataCache>
{
    public Dictionary<string, DailyRewardData?> DataByContainerId { get; set; } = [];
}

/// <summary>Claims on their way: should the answer be lost, the player still hears of what he got.</summary>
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
