namespace Quelto.Norvek.Gifts.Client.Models;

/// <summary>The backend didn't give it.</summary>
public class GiftClaimFailure(Gift gift, Exception error)
{
    public Gift Gift { get; } = gift;
    public Exception Error { get; } = error;
}

/// <summary>The backend gave it, but the player hasn't got it yet.</summary>
public class GiftGrantFailure(Gift gift, Exception error)
{
    public Gift Gift { get; } = gift;
    public Exception Error { get; set; } = error;
}

/// <summary>What became of each gift.</summary>
public class GiftClaimResult
{
    public List<Gift> GrantedGifts { get; set; } = [];
    public List<GiftGrantFailure> GrantFailures { get; set; } = [];
    public List<GiftClaimFailure> ClaimFailures { get; set; } = [];
    public List<string> NotFoundGiftIds { get; set; } = [];

    /// <summary>The gifts whose turn didn't come.</summary>
    public List<Gift> UnprocessedGifts { get; set; } = [];
    public bool WasCancelled { get; set; }

    public bool HasFailures => GrantFailures.Count > 0 || ClaimFailures.Count > 0;
    public bool IsFullSuccess => !HasFailures && !WasCancelled && NotFoundGiftIds.Count == 0 && UnprocessedGifts.Count == 0;

    /// <summary>All that the backend counts as given.</summary>
    public List<Gift> ClaimedGifts => [.. GrantedGifts, .. GrantFailures.Select(static failure => failure.Gift)];
}

/// <summary>The backend has said that the player can't have them: somebody has taken them before.</summary>
public class GiftRefusedException(IReadOnlyList<string> giftIds) : InvalidOperationException($"The server did not hand out these gifts: {string.Join(", ", giftIds)}");

/// <summary>For callers who want a result that isn't whole as an error.</summary>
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
