using Google.Protobuf.WellKnownTypes;
using Stub = Norvek.Protobuf.UpdateCheck.UpdateCheckClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IUpdateCheckClient"/>
public sealed class GrpcUpdateCheckClient() : GrpcClient<Stub>(static channel => new(channel)), IUpdateCheckClient
{
    public async Task<CompetitiveEventsMinVersionResp> GetCompetitiveEventsMinVersion(CancellationToken cancellationToken = default) => new()
    {
        MinVersionCompetitiveEvents =
            (await Rpc.GetCompetitiveEventsMinVersionAsync(new(), UserHeaders(), cancellationToken: cancellationToken)).MinVersionCompetitiveEvents,
    };

    public async Task<CompetitiveEventsMinVersionResp> UpdateCompetitiveEventsMinVersion(
        string minVersionCompetitiveEvents, CancellationToken cancellationToken = default)
    {
        Wire.UpdateCompetitiveEventsMinVersionResp answer = await Rpc.UpdateCompetitiveEventsMinVersionAsync(
            new() { MinVersionCompetitiveEvents = minVersionCompetitiveEvents }, UserHeaders(), cancellationToken: cancellationToken);
        return new() { MinVersionCompetitiveEvents = answer.MinVersionCompetitiveEvents };
    }

    public async Task ResetCompetitiveEventsMinVersion(CancellationToken cancellationToken = default) =>
        await Rpc.ResetCompetitiveEventsMinVersionAsync(new(), UserHeaders(), cancellationToken: cancellationToken);

    public async Task<UpdateCheckResponse> UpdateCheck(MobilePlatform platform, string currentVersion, CancellationToken cancellationToken = default)
    {
        Wire.UpdateCheckResponse answer = await Rpc.UpdateCheckAsync(
            new() { Platform = (Wire.MobilePlatform)WireEnum.Known(platform, nameof(platform)), CurrentVersion = currentVersion },
            UserHeaders(), cancellationToken: cancellationToken);
        return new() { UpdateUrl = answer.UpdateUrl, Action = WireEnum.Known((UpdateCheckAction)answer.Action, "action") };
    }

    public async Task<bool> AddUpdateCheckRule(
        MobilePlatform platform, string versionStart, string versionEnd, UpdateCheckAction action, CancellationToken cancellationToken = default) =>
        (await Rpc.AddUpdateCheckRuleAsync(Rule(platform, versionStart, versionEnd, action), UserHeaders(), cancellationToken: cancellationToken)).Value;

    public async Task<bool> RemoveUpdateCheckRule(
        MobilePlatform platform, string versionStart, string versionEnd, UpdateCheckAction action, CancellationToken cancellationToken = default) =>
        (await Rpc.RemoveUpdateCheckRuleAsync(Rule(platform, versionStart, versionEnd, action), UserHeaders(), cancellationToken: cancellationToken)).Value;

    public async Task<bool> ClearAllUpdateCheckRules(CancellationToken cancellationToken = default) =>
        (await Rpc.ClearAllUpdateCheckRulesAsync(new Empty(), UserHeaders(), cancellationToken: cancellationToken)).Value;

    static Wire.UpdateCheckRuleRequest Rule(MobilePlatform platform, string versionStart, string versionEnd, UpdateCheckAction action) => new()
    {
        Platform = (Wire.MobilePlatform)WireEnum.Known(platform, nameof(platform)),
        VersionStart = versionStart,
        VersionEnd = versionEnd,
        Action = (Wire.UpdateCheckAction)WireEnum.Known(action, nameof(action)),
    };
}
