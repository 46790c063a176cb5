/*
 * Passes each debug request straight on to the backend client, the same object that GiftsModule
 * gives to GiftsService, and returns the client's task without handling errors or keeping results.
 */
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;
using Quelto.Norvek.Gifts.Services;
using Quelto.Norvek.Internal;

namespace Quelto.Norvek.Gifts.Internal;

/// <summary>Sends gifts for testers, and changes the backend's list of what can be in one.</summary>
public sealed class GiftsDebugService : IGiftsDebugService
{
    readonly IGiftsDebugClient _debugClient;

    public GiftsDebugService(IGiftsDebugClient debugClient)
    {
        ArgumentNullException.ThrowIfNull(debugClient);
        _debugClient = debugClient;
    }

    /// <summary>
    /// Checked on every call and not in the constructor, because GiftsModule creates this service
    /// in the same step as the client. The methods aren't async, so whatever the check throws
    /// leaves the call itself and not its task.
    /// </summary>
    IGiftsDebugClient Client => _debugClient.EnsureInitialized();

    public Task<List<Gift>> SendGiftsAsync(IEnumerable<GiftContent>? newGifts, string? userId, CancellationToken cancellationToken = default) =>
        Client.SendGiftsAsync(newGifts, userId, cancellationToken);

    public Task<List<RewardItem>> AddRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default) =>
        Client.AddRewardItemsAsync(rewardItems, cancellationToken);

    public Task<List<RewardItem>> SetRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default) =>
        Client.SetRewardItemsAsync(rewardItems, cancellationToken);

    public Task<List<RewardItem>> DeleteRewardItemsAsync(IEnumerable<string>? identifiers, CancellationToken cancellationToken = default) =>
        Client.DeleteRewardItemsAsync(identifiers, cancellationToken);

    public Task DeleteAllRewardItemsAsync(CancellationToken cancellationToken = default) => Client.DeleteAllRewardItemsAsync(cancellationToken);
}
