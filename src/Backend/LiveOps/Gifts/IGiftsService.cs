using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Services;

/// <summary>
/// Gifts for the player: support has sent them, or he has bought them in the web store. They wait at the backend until he claims them, and are granted
/// when the game has given him what is in them.
/// </summary>
public interface IGiftsService
{
    bool IsReady { get; }

    /// <summary>Gifts wait for the player who has signed in. Raised only when <see cref="GiftsModule.AutoFetchPendingGiftsOnAuth"/> is on.</summary>
    event Action<IReadOnlyList<Gift>>? OnPendingGiftsAfterAuth;

    Task<List<Gift>> GetPendingGiftsAsync(CancellationToken cancellationToken = default);

    /// <summary>Takes the gifts from the backend. It is for the caller to give the player what is in them.</summary>
    Task ClaimGiftsAsync(IEnumerable<string> giftIds, CancellationToken cancellationToken = default);

    /// <summary>Claims and grants one gift after the other. A failure is noted in the result and stops nothing.</summary>
    Task<GiftClaimResult> ClaimAndGrantAsync(IEnumerable<string> giftIds, IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="ClaimAndGrantAsync"/>
    Task<GiftClaimResult> ClaimAllPendingAndGrantAsync(IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default);

    /// <summary>Grants once more what was claimed and never reached the player, and notes it in the result.</summary>
    Task<GiftClaimResult> RetryGrantFailuresAsync(GiftClaimResult result, IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default);

    Task ShutdownAsync();
}

/// <summary>Sends gifts for testers, and changes the backend's list of what can be in one.</summary>
public interface IGiftsDebugService
{
    /// <param name="newGifts">What to send.</param>
    /// <param name="userId">Who gets it; without an id it is the player himself.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<List<Gift>> SendGiftsAsync(IEnumerable<GiftContent>? newGifts, string? userId, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> AddRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> SetRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> DeleteRewardItemsAsync(IEnumerable<string>? identifiers, CancellationToken cancellationToken = default);
    Task DeleteAllRewardItemsAsync(CancellationToken cancellationToken = default);
}
