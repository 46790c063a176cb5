namespace Quelto.Norvek.BattlePass;

/// <summary>Whether the player has got a milestone's reward, what it was, and what he has since.</summary>
public class BattlePassClaimResult
{
    public bool Success { get; set; }
    public Dictionary<string, int> ClaimedRewards { get; set; } = [];
    public BattlePassData? Data { get; set; }
}

/// <summary>What the player has got when he claimed everything at once.</summary>
public class BattlePassClaimAllPendingResult
{
    public bool Success { get; set; }

    /// <summary>The sum over all that was claimed.</summary>
    public Dictionary<string, int> ClaimedRewards { get; set; } = [];
}

/// <summary>Whether the player gets the infinite reward, which he can buy again and again for tokens, and if not, why.</summary>
public enum BattlePassClaimInfiniteStatus { Ok, NotSynced, InstanceFinished, NotEligible, TrackLocked, InsufficientBalance, MaxClaimsReached }

/// <summary>How a claim of the infinite reward ended, what the player got, and what he has since.</summary>
public class BattlePassInfiniteClaimResult
{
    public bool Success { get; set; }
    public BattlePassClaimInfiniteStatus Status { get; set; }
    public Dictionary<string, int> ClaimedRewards { get; set; } = [];
    public BattlePassData? Data { get; set; }
}

/// <summary>Whether a track that the player wanted to buy is open.</summary>
public class BattlePassUnlockResult
{
    public bool Success { get; set; }

    /// <summary>The player has paid. Without <see cref="Success"/> the track opens by itself at a later synchronisation.</summary>
    public bool PaymentSucceeded { get; set; }

    /// <summary>There is no network, so that he wasn't asked to pay.</summary>
    public bool OnlineRequired { get; set; }
    public BattlePassData? Data { get; set; }
}
