/*
 * Answers profile requests by loading Player rows and turning them into messages in Show, which
 * adds the presence and the ranking badge from their own tables. Reading several profiles leaves
 * out unknown ids, while the caller's own row is taken for granted. An update is checked in full
 * before any field changes, and its answer carries both the result and the profile as it then
 * stands.
 */
using Grpc.Core;
using LocalServer.Calls;
using Result = Norvek.Protobuf.UpdatePlayerProfileResp.Types.UpdatePlayerProfileResult;

namespace LocalServer.Players;

/// <summary>Shows players to each other, and lets each one change what he shows.</summary>
sealed class PlayerProfileService(Call call) : Wire.PlayerProfile.PlayerProfileBase
{
    /// <summary>A row of the table rankingBadges: what a player has to show for his places on a ranking.</summary>
    sealed class Badge
    {
        public int BestPosition { get; init; }
        public int Counter { get; init; }
        public string Campaign { get; init; } = "";
        public int Tier { get; init; }
    }

    public override Task<Wire.GetPlayerProfileResp> GetPlayerProfile(Wire.GetPlayerProfileReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.GetPlayerProfileResp { PlayerProfile = Show(Player.Find(call, call.User)!) });

    public override Task<Wire.GetPlayerProfilesResp> GetPlayerProfiles(Wire.GetPlayerProfilesReq request, ServerCallContext context)
    {
        Wire.GetPlayerProfilesResp response = new();
        // An id without a row gets no entry, so the answer can hold fewer profiles than ids were
        // asked for. An id sent twice just sets its entry again.
        foreach (string id in request.UserIds)
            if (Player.Find(call, id) is { } player)
                response.PlayerProfiles[id] = Show(player);
        return Task.FromResult(response);
    }

    /// <summary>This server has nothing to put in place of a missing profile.</summary>
    public override Task<Wire.GetPlayerProfilesResp> GetPlayerProfilesWithFallback(Wire.GetPlayerProfilesReq request, ServerCallContext context) =>
        GetPlayerProfiles(request, context);

    public override Task<Wire.UpdatePlayerProfileResp> UpdatePlayerProfile(Wire.UpdatePlayerProfileReq request, ServerCallContext context)
    {
        Player player = Player.Find(call, call.User)!;
        // The name is checked first, so a request with a bad name and a bad country reports only
        // InvalidDisplayName. A null field was not sent and passes.
        Result result = request.DisplayName != null && !Player.IsName(request.DisplayName) ? Result.InvalidDisplayName
            : request.CountryCode != null && !IsCountry(request.CountryCode) ? Result.InvalidCountryCode
            : Result.Success;
        if (result == Result.Success)
        {
            // A null field keeps the stored value, an empty one replaces it: CountryCode "" clears
            // the country, while DisplayName "" was already refused above.
            player.Name = request.DisplayName ?? player.Name;
            player.AvatarId = request.AvatarId ?? player.AvatarId;
            player.AvatarUrl = request.AvatarUrl ?? player.AvatarUrl;
            player.Country = request.CountryCode ?? player.Country;
            player.FrameId = request.FrameId ?? player.FrameId;
            // A repeated field can't tell "not sent" from "empty", so an empty list leaves the
            // badges as they are.
            if (request.BadgeIds.Count > 0) player.BadgeIds = [.. request.BadgeIds];
            player.Store(call);
        }
        return Task.FromResult(new Wire.UpdatePlayerProfileResp { PlayerProfile = Show(player), Result = result });
    }

    /// <summary>
    /// Checks the form only: "" and "DE" pass, "de" and "DEU" don't.
    /// </summary>
    static bool IsCountry(string code) => code.Length == 0 || (code.Length == 2 && code.All(char.IsAsciiLetterUpper));

    public override Task<Wire.UpdatePlayerProfileBadgeResp> DebugUpdateBadge(Wire.UpdatePlayerProfileBadgeReq request, ServerCallContext context)
    {
        // Called for its refusal: an unknown user ends the call before a row is written for him.
        Player.Require(call, request.UserId);
        call.Run("""
            INSERT OR REPLACE INTO rankingBadges (user, bestPosition, counter, campaign, tier)
            VALUES (@UserId, @BestPosition, @Counter, @CampaignId, @Tier)
            """, request);
        return Task.FromResult(new Wire.UpdatePlayerProfileBadgeResp());
    }

    Wire.PlayerData Show(Player player)
    {
        Wire.PlayerPresence presence = Presences.Of(call, player.Id);
        Wire.PlayerData profile = new()
        {
            UserId = player.Id,
            DisplayName = player.Name,
            AvatarId = player.AvatarId,
            AvatarUrl = player.AvatarUrl,
            CountryCode = player.Country,
            FrameId = player.FrameId,
            BadgeIds = { player.BadgeIds },
            Online = presence.Status != Wire.PresenceStatus.Offline,
            LastActiveUnix = (int)player.LastCall,
            Presence = presence,
        };
        // Without a row in rankingBadges the field Badge stays unset.
        if (call.Find<Badge>("SELECT * FROM rankingBadges WHERE user = @Id", new { player.Id }) is { } badge)
            profile.Badge = new() { BestPosition = badge.BestPosition, Counter = badge.Counter, CampaignId = badge.Campaign, Tier = badge.Tier };
        return profile;
    }
}
