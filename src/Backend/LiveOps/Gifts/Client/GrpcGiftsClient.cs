/*
 * Builds a request for each operation, sends it through the base class's Call with the matching
 * stub method, and lets GiftsProtoMapper turn the answer into models. Only claiming looks into the
 * answer for a refusal.
 */
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;
using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.Gifts.GiftsClient;

namespace Quelto.Norvek.Gifts.Internal.Grpc;

/// <summary>Asks the backend which gifts wait for the player, and takes them there. Testers can send some as well.</summary>
public sealed class GrpcGiftsClient() : GrpcClient<Stub>(static channel => new(channel)), IGiftsClient, IGiftsDebugClient
{
    /// <summary>
    /// An answer without data gives an empty list, not null.
    /// </summary>
    public async Task<List<Gift>> GetPendingGiftsAsync(CancellationToken cancellationToken = default) =>
        GiftsProtoMapper.MapGifts((await Call(Rpc.GetPendingGiftsAsync, new Wire.GetPendingGiftsReq(), cancellationToken)).Data?.Gifts);

    public async Task ClaimGiftsAsync(IEnumerable<string> giftIds, CancellationToken cancellationToken = default)
    {
        // The ids are copied into the request, so the caller's sequence is read once and the check
        // below sees exactly what was sent.
        Wire.ClaimGiftsReq request = new() { GiftIds = { giftIds } };
        Wire.ClaimGiftsResp answer = await Call(Rpc.ClaimGiftsAsync, request, cancellationToken);
        // Another device may have been faster.
        string[] refused = [.. request.GiftIds.Where(id => answer.ClaimedGifts.TryGetValue(id, out bool isClaimed) && !isClaimed)];
        // Only an id that the answer marks false counts as refused; one that it leaves out
        // doesn't. For a, b and c with a true and b false, the exception names b alone. By then a
        // has been claimed, so a failure here doesn't mean that nothing was taken.
        if (refused.Length > 0) throw new GiftRefusedException(refused);
    }

    /// <summary>
    /// Null gifts are sent as an empty list and a null user as an empty id, since the message can't
    /// hold null.
    /// </summary>
    public async Task<List<Gift>> SendGiftsAsync(IEnumerable<GiftContent>? newGifts, string? userId, CancellationToken cancellationToken = default)
    {
        Wire.SendGiftsDebugReq request = new() { UserId = userId ?? "", NewGifts = { (newGifts ?? []).Select(GiftsProtoMapper.ToWire) } };
        return GiftsProtoMapper.MapGifts((await Call(Rpc.SendGiftsDebugAsync, request, cancellationToken)).Gifts);
    }

    /// <summary>
    /// Null is sent as an empty list. The result is made from the items in the answer, not from
    /// those passed in.
    /// </summary>
    public async Task<List<RewardItem>> AddRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default)
    {
        Wire.AddRewardItemsDebugReq request = new() { RewardItems = { (rewardItems ?? []).Select(GiftsProtoMapper.ToWire) } };
        return GiftsProtoMapper.MapRewardItems((await Call(Rpc.AddRewardItemsDebugAsync, request, cancellationToken)).RewardItems);
    }

    public async Task<List<RewardItem>> SetRewardItemsAsync(IEnumerable<RewardItem>? rewardItems, CancellationToken cancellationToken = default)
    {
        Wire.SetRewardItemsDebugReq request = new() { RewardItems = { (rewardItems ?? []).Select(GiftsProtoMapper.ToWire) } };
        return GiftsProtoMapper.MapRewardItems((await Call(Rpc.SetRewardItemsDebugAsync, request, cancellationToken)).RewardItems);
    }

    /// <summary>
    /// Items are named by identifier alone, so no descriptions are needed here.
    /// </summary>
    public async Task<List<RewardItem>> DeleteRewardItemsAsync(IEnumerable<string>? identifiers, CancellationToken cancellationToken = default)
    {
        Wire.DeleteRewardItemsDebugReq request = new() { Identifiers = { identifiers ?? [] } };
        return GiftsProtoMapper.MapRewardItems((await Call(Rpc.DeleteRewardItemsDebugAsync, request, cancellationToken)).RewardItems);
    }

    /// <summary>
    /// Hands on the call's own task, so failures reach whoever awaits it, while the answer's
    /// content is dropped.
    /// </summary>
    public Task DeleteAllRewardItemsAsync(CancellationToken cancellationToken = default) =>
        Call(Rpc.DeleteAllRewardItemsDebugAsync, new Wire.DeleteAllRewardItemsDebugReq(), cancellationToken);
}
