using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.Internal;

/// <summary>Players and what belongs to them, from the wire.</summary>
static class PlayerMapper
{
    [return: NotNullIfNotNull(nameof(source))]
    public static PlayerData? MapPlayerData(Wire.PlayerData? source) => source == null ? null : new()
    {
        Id = source.UserId,
        DisplayName = source.DisplayName,
        AvatarUrl = source.AvatarUrl,
        AvatarId = source.AvatarId,
        Points = source.Points,
        PositionInRanking = source.PositionInRanking,
        CountryCode = source.CountryCode,
        Badge = MapBadge(source.Badge),
        SubscriptionType = WireEnum.KnownOr((SubscriptionType)source.SubscriptionType, SubscriptionType.NoSub),
        FrameId = source.FrameId,
        BadgeIds = [.. source.BadgeIds],
        Guild = MapGuildData(source.Guild),
        Online = source.Online,
        LastActiveUnix = source.LastActiveUnix,
        Presence = GrpcPresenceProtoMapper.MapPlayerPresence(source.Presence),
    };

    public static Dictionary<string, PlayerData> MapPlayerProfiles(Wire.GetPlayerProfilesResp source) =>
        source.PlayerProfiles.ToDictionary(static profile => profile.Key, static profile => MapPlayerData(profile.Value));

    public static Badge? MapBadge(Wire.Badge? source) => source == null ? null : new()
    {
        BestInPosition = source.BestPosition, Counter = source.Counter, CampaignId = source.CampaignId, Tier = source.Tier,
    };

    public static GuildData? MapGuildData(Wire.GuildData? source) => source == null ? null : new()
    {
        Id = source.Id,
        Name = source.Name,
        Logo = source.Logo,
        NameOverride = source.NameOverride is { } name ? new() { Values = [.. name.Values] } : null,
        FrameOverride = source.FrameOverride is { } frame ? new() { Values = [.. frame.Values] } : null,
    };

    public static TimingData? MapTimingData(Wire.TimingData? source) => source == null ? null : new()
    {
        StartDeltaSeconds = source.StartDeltaSeconds, EndDeltaSeconds = source.EndDeltaSeconds,
    };

    public static UpdatePlayerProfileResult MapUpdatePlayerProfileResult(Wire.UpdatePlayerProfileResp.Types.UpdatePlayerProfileResult source) =>
        WireEnum.KnownOr((UpdatePlayerProfileResult)source, UpdatePlayerProfileResult.Success);
}
