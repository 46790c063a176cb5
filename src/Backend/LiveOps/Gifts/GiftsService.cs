/*
 * Fetches pending gifts, claims them one by one and has the game's handler grant each, collecting
 * the outcome in a GiftClaimResult. Both claim-and-grant methods load the pending list through
 * FetchPendingOrCancelAsync and then share ClaimAndGrantCoreAsync; they differ in which gifts they
 * pass. A gift that was claimed but not granted lands in GrantFailures, and
 * RetryGrantFailuresAsync works from there without claiming again. These three methods report the
 * caller's cancellation as WasCancelled instead of throwing it, while an error in loading the list
 * is thrown, as nothing has been claimed yet.
 */
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;
using Quelto.Norvek.Gifts.Diagnostics;
using Quelto.Norvek.Gifts.Services;
using Quelto.Norvek.Internal;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Gifts.Internal;

/// <summary>
/// Brings gifts to the player in two steps: a claim takes the gift from the backend, and then the game grants him what is in it. Either can fail alone.
/// </summary>
public sealed class GiftsService : IGiftsService
{
    readonly IGiftsClient _client;

    public GiftsService(IGiftsClient client)
    {
        ArgumentNullException.ThrowIfNull(client);
        _client = client;
    }

    public event Action<IReadOnlyList<Gift>>? OnPendingGiftsAfterAuth;

    public bool IsReady => _client.IsReady;

    static LogCategory Log => GiftsLogger.Claims;

    public Task<List<Gift>> GetPendingGiftsAsync(CancellationToken cancellationToken = default) =>
        _client.EnsureInitialized().GetPendingGiftsAsync(cancellationToken);

    public Task ClaimGiftsAsync(IEnumerable<string> giftIds, CancellationToken cancellationToken = default) =>
        _client.EnsureInitialized().ClaimGiftsAsync(giftIds, cancellationToken);

    public async Task<GiftClaimResult> ClaimAndGrantAsync(
        IEnumerable<string> giftIds, IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(grantHandler);
        ArgumentNullException.ThrowIfNull(giftIds);
        // Copied once, so a lazy sequence is enumerated a single time and the checks see the same
        // ids as the claim.
        List<string> ids = [.. giftIds];
        int missing = ids.FindIndex(string.IsNullOrEmpty);
        if (missing >= 0) throw new ArgumentException($"giftIds contains a null or empty entry at index {missing}.", nameof(giftIds));
        // With nothing asked for, the empty result counts as a full success, and the backend isn't
        // called.
        if (ids.Count == 0) return new();
        if (await FetchPendingOrCancelAsync(cancellationToken) is not { } pending) return new() { WasCancelled = true };
        // Duplicates fall away here. With ids a, a, b and pending a, c, wanted is {a, b}, notFound
        // is [b], and only a is claimed. Gifts are taken in the order of the pending list, not of
        // giftIds.
        HashSet<string> wanted = [.. ids];
        List<string> notFound = [.. wanted.Except(pending.Select(static gift => gift.Id))];
        if (notFound.Count > 0) Log.Warn($"ClaimAndGrantAsync: {notFound.Count} gift id(s) not in pending inbox: {string.Join(", ", notFound)}");
        return await ClaimAndGrantCoreAsync(pending.FindAll(gift => wanted.Contains(gift.Id)), grantHandler, notFound, cancellationToken);
    }

    public async Task<GiftClaimResult> ClaimAllPendingAndGrantAsync(IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(grantHandler);
        return await FetchPendingOrCancelAsync(cancellationToken) is { } pending
            ? await ClaimAndGrantCoreAsync(pending, grantHandler, [], cancellationToken)
            : new() { WasCancelled = true };
    }

    public async Task<GiftClaimResult> RetryGrantFailuresAsync(
        GiftClaimResult result, IGiftItemGrantHandler grantHandler, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(result);
        ArgumentNullException.ThrowIfNull(grantHandler);
        if (result.GrantFailures.Count == 0) return result;
        // The result is changed in place and returned as the same object. ClaimFailures and
        // UnprocessedGifts stay as they are, so IsFullSuccess can remain false after all grants
        // have succeeded.
        result.WasCancelled = false;
        int recovered = 0;
        // Loops over a copy because a success removes the entry from the list. The handler gets
        // the whole gift again, however far its last try came.
        foreach (GiftGrantFailure failure in result.GrantFailures.ToArray())
        {
            result.WasCancelled = cancellationToken.IsCancellationRequested;
            if (result.WasCancelled) break;
            try
            {
                await grantHandler.GrantItemsAsync(failure.Gift, cancellationToken);
                result.GrantedGifts.Add(failure.Gift);
                result.GrantFailures.Remove(failure);
                recovered++;
            }
            catch (OperationCanceledException) when (cancellationToken.IsCancellationRequested)
            {
                // The interrupted gift stays in GrantFailures with its earlier error, ready for
                // another retry.
                result.WasCancelled = true;
                break;
            }
            catch (Exception exception) { failure.Error = exception; }
        }
        Log.Info($"Grant retry: {recovered} recovered, {result.GrantFailures.Count} still failing, cancelled={result.WasCancelled}.");
        return result;
    }

    public Task ShutdownAsync() => Task.CompletedTask;

    /// <summary>Tells whoever waits for gifts, if there are any.</summary>
    internal async Task FetchPendingGiftsAfterAuthAsync(CancellationToken cancellationToken)
    {
        List<Gift> pending = await GetPendingGiftsAsync(cancellationToken);
        if (pending.Count > 0) OnPendingGiftsAfterAuth?.Invoke(pending);
    }

    /// <summary>Null when the caller has cancelled.</summary>
    async Task<List<Gift>?> FetchPendingOrCancelAsync(CancellationToken cancellationToken)
    {
        // A cancellation that the caller's token didn't ask for, such as a timeout, isn't caught
        // and goes on as an error.
        try { return await GetPendingGiftsAsync(cancellationToken); }
        catch (OperationCanceledException) when (cancellationToken.IsCancellationRequested) { return null; }
    }

    async Task<GiftClaimResult> ClaimAndGrantCoreAsync(
        List<Gift> gifts, IGiftItemGrantHandler grantHandler, List<string> notFoundGiftIds, CancellationToken cancellationToken)
    {
        GiftClaimResult result = new() { NotFoundGiftIds = notFoundGiftIds };
        for (int i = 0; i < gifts.Count; i++)
        {
            // Checked before the claim only. Once a claim has succeeded, the gift goes to the
            // handler even if the token has been cancelled meanwhile, since the backend has
            // already given it out.
            if (cancellationToken.IsCancellationRequested) return MarkCancelled(result, gifts, i);
            Gift gift = gifts[i];
            // One id per call, so a failure concerns this gift alone.
            try { await ClaimGiftsAsync([gift.Id], cancellationToken); }
            catch (Exception exception)
            {
                result.ClaimFailures.Add(new(gift, exception));
                // Passes i + 1 because this gift is already noted as a failure. Of three gifts, a
                // cancelled claim at i = 1 leaves gifts[2..], the third alone, whereas the check
                // at the top of the loop would pass i and leave two.
                if (IsCancelled(exception, cancellationToken)) return MarkCancelled(result, gifts, i + 1);
                continue;
            }
            try { await grantHandler.GrantItemsAsync(gift, cancellationToken); }
            catch (Exception exception)
            {
                result.GrantFailures.Add(new(gift, exception));
                if (IsCancelled(exception, cancellationToken)) return MarkCancelled(result, gifts, i + 1);
                continue;
            }
            result.GrantedGifts.Add(gift);
            Log.Info($"Granted items for gift {gift.Id} ({gift.Type}).");
        }
        return result;
    }

    static bool IsCancelled(Exception exception, CancellationToken cancellationToken) =>
        exception is OperationCanceledException && cancellationToken.IsCancellationRequested;

    static GiftClaimResult MarkCancelled(GiftClaimResult result, List<Gift> gifts, int next)
    {
        result.WasCancelled = true;
        // After the last gift next equals gifts.Count, which gives an empty range and no error.
        result.UnprocessedGifts.AddRange(gifts[next..]);
        Log.Warn($"Claim-and-grant cancelled: {result.GrantedGifts.Count} granted, {result.UnprocessedGifts.Count} pending gift(s) left unattempted.");
        return result;
    }
}
