using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Services;

/// <summary>What support or the web store has put aside for the player.</summary>
public interface IGiftsService
{
    bool IsReady { get; }

    /// <summary>Gifts wait for the player who has signed in. Raised only when <see cref="GiftsModule.AutoFetchPendingGiftsOnAuth"/> is on.</summary>
    event Action<IReadOnlyList<Gift>>? OnPendingGiftsAfterAuth;

    Task<List<Gift>> GetPendingGiftsAsync(CancellationToken cancellationToken = default);

    /// <summary>Takes them from the backend. What is in them is for the caller to give.</summary>
    Task ClaimGiftsAsync(IEnumerable<string> giftIds, CancellationToken cancellationToken = default);

    /// <summary>Takes and gives one after the other. A failure is noted and stops nothing.</summary>
    Task<GiftClaimResult> ClaimAndGrantAsync(IEnumerable<string> giftIds, IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="ClaimAndGrantAsync"/>
    Task<GiftClaimResult> ClaimAllPendingAndGrantAsync(IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default);

    /// <summary>Gives once more what the backend has let go and the player didn't get, and notes it in the result.</summary>
    Task<GiftClaimResult> RetryGrantFailuresAsync(GiftClaimResult result, IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default);

    Task ShutdownAsync();
}

/// <summary>Sends gifts and says what there is to give, for testers.</summary>
public interface IGiftsDebugService
{
    /// <param name="newGifts">What to send.</param>
    /// <param name="userId">Nobody is the player himself.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<List<Gift>> SendGiftsAsync(IEnumerable<GiftContent>? newGifts, string? userId, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> AddRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> SetRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> DeleteRewardItemsAsync(IEnumerable<string>? identifiers, CancellationToken cancellationToken = default);
    Task DeleteAllRewardItemsAsync(CancellationToken cancellationToken = default);
}
