using Stub = Norvek.Protobuf.PlayerProfile.PlayerProfileClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IPlayerProfileClient"/>
public sealed class GrpcPlayerProfileClient() : GrpcClient<Stub>(static channel => new(channel)), IPlayerProfileClient
{
    public async Task<PlayerData?> GetPlayerProfileAsync(CancellationToken cancellationToken = default) =>
        PlayerMapper.MapPlayerData((await Rpc.GetPlayerProfileAsync(new(), UserHeaders(), cancellationToken: cancellationToken)).PlayerProfile);

    public async Task<Dictionary<string, PlayerData>> GetPlayerProfilesAsync(IEnumerable<string>? userIds, CancellationToken cancellationToken = default) =>
        PlayerMapper.MapPlayerProfiles(await Rpc.GetPlayerProfilesAsync(
            new() { UserIds = { userIds ?? [] } }, UserHeaders(), cancellationToken: cancellationToken));

    public async Task<Dictionary<string, PlayerData>> GetPlayerProfilesWithFallbackAsync(
        IEnumerable<string>? userIds, CancellationToken cancellationToken = default) =>
        PlayerMapper.MapPlayerProfiles(await Rpc.GetPlayerProfilesWithFallbackAsync(
            new() { UserIds = { userIds ?? [] } }, UserHeaders(), cancellationToken: cancellationToken));

    public async Task<UpdatePlayerProfileResponse> UpdatePlayerProfileAsync(
        string? displayName, string? avatarId, string? avatarUrl, string? countryCode, string? frameId, IEnumerable<string>? badgeIds,
        CancellationToken cancellationToken = default)
    {
        Wire.UpdatePlayerProfileResp answer = await Rpc.UpdatePlayerProfileAsync(new()
        {
            DisplayName = displayName,
            AvatarId = avatarId,
            AvatarUrl = avatarUrl,
            CountryCode = countryCode,
            FrameId = frameId,
            BadgeIds = { badgeIds ?? [] },
        }, UserHeaders(), cancellationToken: cancellationToken);
        return new() { PlayerProfile = PlayerMapper.MapPlayerData(answer.PlayerProfile), Result = PlayerMapper.MapUpdatePlayerProfileResult(answer.Result) };
    }

    public async Task DebugUpdateBadgeAsync(
        string userId, int bestPosition, string campaignId, int tier, int counter, CancellationToken cancellationToken = default) =>
        await Rpc.DebugUpdateBadgeAsync(new() { UserId = userId, BestPosition = bestPosition, CampaignId = campaignId, Tier = tier, Counter = counter },
            UserHeaders(), cancellationToken: cancellationToken);
}
