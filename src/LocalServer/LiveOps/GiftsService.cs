/*
 * Keeps players' gifts and the catalogue of reward items in two database tables. Send stores a
 * gift as a serialized message, Pending reads back what the caller has not claimed, and a claim
 * flips isClaimed but keeps the row and credits nothing here. Debug calls change the catalogue
 * first and then read it back for their answer.
 */
using Google.Protobuf;
using Grpc.Core;
using LocalServer.Calls;
using LocalServer.Players;

namespace LocalServer.LiveOps;

/// <summary>The gifts that wait for a player until he claims them, and the catalogue of what a gift can hold.</summary>
sealed class GiftsService(Call call) : Wire.Gifts.GiftsBase
{
    static readonly Wire.GiftContent Welcome = new() { Message = "Welcome!", Items = { [Rewards.Gold] = 300, [Rewards.Gems] = 50 } };

    public override Task<Wire.GetPendingGiftsResp> GetPendingGifts(Wire.GetPendingGiftsReq request, ServerCallContext context)
    {
        // Each new player finds one; who has it already gets no other.
        Send(call.User, Welcome, "welcome-" + call.User);
        // A claimed welcome gift still occupies its id, so the insert above is ignored and Pending
        // leaves the gift out.
        return Task.FromResult(new Wire.GetPendingGiftsResp { Data = Pending() });
    }

    public override Task<Wire.ClaimGiftsResp> ClaimGifts(Wire.ClaimGiftsReq request, ServerCallContext context)
    {
        Wire.ClaimGiftsResp response = new();
        foreach (string id in request.GiftIds)
        {
            // The condition isClaimed = 0 lets one claim succeed; a repeated call, an unknown id
            // or another player's gift changes no row and gives false.
            bool isClaimed = call.Run("UPDATE gifts SET isClaimed = 1 WHERE user = @User AND id = @id AND isClaimed = 0", new { call.User, id }) > 0;
            // An id named twice in one request stays true: the second update changes no row, but
            // the first result is kept.
            response.ClaimedGifts[id] = isClaimed || response.ClaimedGifts.GetValueOrDefault(id);
        }
        response.Data = Pending();
        return Task.FromResult(response);
    }

    public override Task<Wire.SendGiftsDebugResp> SendGiftsDebug(Wire.SendGiftsDebugReq request, ServerCallContext context)
    {
        // An empty UserId means the caller himself.
        string user = request.UserId.Length > 0 ? request.UserId : call.User;
        Player.Require(call, user);
        // The list is built at once, so each gift is stored a single time, under a new Guid that
        // keeps equal contents apart.
        Wire.Gift[] sent = [.. request.NewGifts.Select(content => Send(user, content, Guid.NewGuid().ToString()))];
        return Task.FromResult(new Wire.SendGiftsDebugResp { UserId = user, Gifts = { sent } });
    }

    public override Task<Wire.AddRewardItemsDebugResp> AddRewardItemsDebug(Wire.AddRewardItemsDebugReq request, ServerCallContext context)
    {
        Add(request.RewardItems);
        return Task.FromResult(new Wire.AddRewardItemsDebugResp { RewardItems = { Catalogue() } });
    }

    public override Task<Wire.SetRewardItemsDebugResp> SetRewardItemsDebug(Wire.SetRewardItemsDebugReq request, ServerCallContext context)
    {
        // The old catalogue goes first, so an empty request leaves it empty.
        call.Run("DELETE FROM rewardItems");
        Add(request.RewardItems);
        return Task.FromResult(new Wire.SetRewardItemsDebugResp { RewardItems = { Catalogue() } });
    }

    public override Task<Wire.DeleteRewardItemsDebugResp> DeleteRewardItemsDebug(Wire.DeleteRewardItemsDebugReq request, ServerCallContext context)
    {
        call.Run("DELETE FROM rewardItems WHERE id IN @Identifiers", request);
        return Task.FromResult(new Wire.DeleteRewardItemsDebugResp { RewardItems = { Catalogue() } });
    }

    public override Task<Wire.DeleteAllRewardItemsDebugResp> DeleteAllRewardItemsDebug(Wire.DeleteAllRewardItemsDebugReq request, ServerCallContext context)
    {
        call.Run("DELETE FROM rewardItems");
        return Task.FromResult(new Wire.DeleteAllRewardItemsDebugResp());
    }

    Wire.GiftsData Pending() => new()
    {
        Gifts = { call.List<byte[]>("SELECT gift FROM gifts WHERE user = @User AND isClaimed = 0 ORDER BY rowid", call).Select(Wire.Gift.Parser.ParseFrom) },
    };

    /// <summary>
    /// The caller's choice of id decides about repeats: with a known id the stored gift stays as it
    /// was, and the one returned here is not in the table.
    /// </summary>
    Wire.Gift Send(string user, Wire.GiftContent content, string id)
    {
        Wire.Gift gift = new() { Id = id, Items = { content.Items }, Message = content.Message, SentAtUnixSecs = (int)call.Now };
        call.Run("INSERT OR IGNORE INTO gifts (id, user, gift) VALUES (@Id, @user, @Bytes)", new { gift.Id, user, Bytes = gift.ToByteArray() });
        return gift;
    }

    /// <summary>
    /// A known id gets its new description in a new row, which moves it to the end of the
    /// catalogue.
    /// </summary>
    void Add(IEnumerable<Wire.RewardItem> items) =>
        call.Run("INSERT OR REPLACE INTO rewardItems (id, description) VALUES (@Identifier, @Description)", items);

    IEnumerable<Wire.RewardItem> Catalogue() => call.List<(string Id, string Description)>("SELECT id, description FROM rewardItems ORDER BY rowid")
        .Select(static item => new Wire.RewardItem { Identifier = item.Id, Description = item.Description });
}
