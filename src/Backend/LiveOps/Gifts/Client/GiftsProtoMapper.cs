/*
 * Copies field by field between the game's gift models and the protobuf messages, for
 * GrpcGiftsClient.
 */
using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Internal.Grpc;

/// <summary>Turns gifts into the backend's messages and back.</summary>
static class GiftsProtoMapper
{
    public static List<Gift> MapGifts(IEnumerable<Wire.Gift>? source) => [.. (source ?? []).Select(MapGift)];

    public static List<RewardItem> MapRewardItems(IEnumerable<Wire.RewardItem> source) =>
        [.. source.Select(static item => new RewardItem { Identifier = item.Identifier, Description = item.Description })];

    /// <summary>
    /// Protobuf string fields refuse null, so a missing message becomes an empty text, and missing
    /// content an empty gift.
    /// </summary>
    public static Wire.GiftContent ToWire(GiftContent? source) => new() { Message = source?.Message ?? "", Items = { source?.Items ?? [] } };

    public static Wire.RewardItem ToWire(RewardItem source) => new() { Identifier = source.Identifier ?? "", Description = source.Description ?? "" };

    /// <summary>
    /// The type is cast by its number, so GiftType must keep the same numbers as the wire enum.
    /// BundleSku is null without purchase data.
    /// </summary>
    static Gift MapGift(Wire.Gift source) => new()
    {
        Id = source.Id,
        Items = new(source.Items),
        Message = source.Message,
        SentAtUnixSecs = source.SentAtUnixSecs,
        ClaimedAtUnixSecs = source.ClaimedAtUnixSecs,
        Type = (GiftType)source.Type,
        BundleSku = source.PurchaseData?.BundleSku,
    };
}
