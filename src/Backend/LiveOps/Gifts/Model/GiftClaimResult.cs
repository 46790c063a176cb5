namespace Quelto.Norvek.Gifts.Client.Models;

/// <summary>A gift that the backend didn't hand out.</summary>
public class GiftClaimFailure(Gift gift, Exception error)
{
    public Gift Gift { get; } = gift;
    public Exception Error { get; } = error;
}

/// <summary>A gift that the backend has handed out, but that the player hasn't got yet.</summary>
public class GiftGrantFailure(Gift gift, Exception error)
{
    public Gift Gift { get; } = gift;
    public Exception Error { get; set; } = error;
}

/// <summary>What became of each gift: a claim takes it from the backend, and then the game grants what is in it.</summary>
public class GiftClaimResult
{
    public List<Gift> GrantedGifts { get; set; } = [];
    public List<GiftGrantFailure> GrantFailures { get; set; } = [];
    public List<GiftClaimFailure> ClaimFailures { get; set; } = [];
    public List<string> NotFoundGiftIds { get; set; } = [];

    /// <summary>The gifts whose turn didn't come because the caller has cancelled.</summary>
    public List<Gift> UnprocessedGifts { get; set; } = [];
    public bool WasCancelled { get; set; }

    public bool HasFailures => GrantFailures.Count > 0 || ClaimFailures.Count > 0;
    public bool IsFullSuccess => !HasFailures && !WasCancelled && NotFoundGiftIds.Count == 0 && UnprocessedGifts.Count == 0;

    /// <summary>All that the backend counts as given.</summary>
    public List<Gift> ClaimedGifts => [.. GrantedGifts, .. GrantFailures.Select(static failure => failure.Gift)];
}

/// <summary>The backend refuses these gifts: they were taken before, perhaps on another device.</summary>
public class GiftRefusedException(IReadOnlyList<string> giftIds) : InvalidOperationException($"The server did not hand out these gifts: {string.Join(", ", giftIds)}");

/// <summary>For callers who want an error when a gift didn't reach the player.</summary>
public class GiftClaimPartialFailureException(GiftClaimResult result) : Exception(Describe(result))
{
    public GiftClaimResult Result { get; } = result;

    static string Describe(GiftClaimResult result)
    {
        ArgumentNullException.ThrowIfNull(result);
        return $"Gift claim-and-grant completed with partial failures: {result.GrantedGifts.Count} granted, {result.GrantFailures.Count} grant failure(s), " +
            $"{result.ClaimFailures.Count} claim failure(s), {result.NotFoundGiftIds.Count} not found.";
    }
}
