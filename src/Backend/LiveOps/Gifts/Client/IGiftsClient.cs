using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Client;

/// <summary>The backend's calls for gifts.</summary>
public interface IGiftsClient : INorvekClient
{
    Task<List<Gift>> GetPendingGiftsAsync(CancellationToken cancellationToken = default);

    /// <summary>Fails when one of them isn't the player's to take any more.</summary>
    Task ClaimGiftsAsync(IEnumerable<string> giftIds, CancellationToken cancellationToken = default);
}

/// <summary>Calls for testers. The backend allows them only when it runs for debugging.</summary>
public interface IGiftsDebugClient : INorvekClient
{
    Task<List<Gift>> SendGiftsAsync(IEnumerable<GiftContent>? newGifts, string? userId, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> AddRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> SetRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default);
    Task<List<RewardItem>> DeleteRewardItemsAsync(IEnumerable<string>? identifiers, CancellationToken cancellationToken = default);
    Task DeleteAllRewardItemsAsync(CancellationToken cancellationToken = default);
}
