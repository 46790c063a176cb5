namespace Quelto.Norvek.BattlePass;

public class BattlePassClaimResult
{
    public bool Success { get; set; }
    public Dictionary<string, int> ClaimedRewards { get; set; } = [];
    public BattlePassData? Data { get; set; }
}

public class BattlePassClaimAllPendingResult
{
    public bool Success { get; set; }

    /// <summary>The sum over all that was claimed.</summary>
    public Dictionary<string, int> ClaimedRewards { get; set; } = [];
}

public enum BattlePassClaimInfiniteStatus { Ok, NotSynced, InstanceFinished, NotEligible, TrackLocked, InsufficientBalance, MaxClaimsReached }

public class BattlePassInfiniteClaimResult
{
    public bool Success { get; set; }
    public BattlePassClaimInfiniteStatus Status { get; set; }
    public Dictionary<string, int> ClaimedRewards { get; set; } = [];
    public BattlePassData? Data { get; set; }
}

public class BattlePassUnlockResult
{
    public bool Success { get; set; }

    /// <summary>The player has paid. Without <see cref="Success"/> the track opens by itself at a later synchronisation.</summary>
    public bool PaymentSucceeded { get; set; }
    public bool OnlineRequired { get; set; }
    public BattlePassData? Data { get; set; }
}
