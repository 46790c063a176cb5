using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Client;

/// <summary>The backend's calls for gifts, which support sends or the player has bought in the web store.</summary>
public interface IGiftsClient : INorvekClient
{
    /// <summary>The gifts that the player hasn't taken yet.</summary>
    Task<List<Gift>> GetPendingGiftsAsync(CancellationToken cancellationToken = default);

    /// <summary>Fails when one of them isn't the player's to take any more.</summary>
    Task ClaimGiftsAsync(IEnumerable<string> giftIds, CancellationToken cancellationToken = default);
}

/// <summary>Sends gifts for testers, and changes the backend's list of what can be in one. The backend allows it only when it runs for debugging.</summary>
public interface IGiftsDebugClient : INorvekClient
{
    Task<List<Gift>> SendGiftsAsync(IEnumerable<GiftContent>? newGifts, string? userId, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> AddRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> SetRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> DeleteRewardItemsAsync(IEnumerable<string>? identifiers, CancellationToken cancellationToken = default);
    Task DeleteAllRewardItemsAsync(CancellationToken cancellationToken = default);
}
