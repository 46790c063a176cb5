using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.Internal;

/// <summary>Presence from the wire and to it. A status that nobody knows is offline.</summary>
static class GrpcPresenceProtoMapper
{
    [return: NotNullIfNotNull(nameof(source))]
    public static PresencePingResult? MapPingResult(Wire.PresencePingResp? source) => source == null ? null : new()
    {
        InstallationMutexStatus = MapInstallationMutexStatus(source.InstallationMutexStatus), NextPingInSeconds = source.NextPingInSecs,
    };

    public static PresenceStatus MapStatus(Wire.PresenceStatus source) => WireEnum.KnownOr((PresenceStatus)source, PresenceStatus.Offline);
    public static Wire.PresenceStatus MapStatus(PresenceStatus source) => WireEnum.KnownOr((Wire.PresenceStatus)source, Wire.PresenceStatus.Offline);

    public static PresenceInstallationMutexStatus MapInstallationMutexStatus(Wire.PresenceInstallationMutexStatus source) =>
        WireEnum.KnownOr((PresenceInstallationMutexStatus)source, PresenceInstallationMutexStatus.Ok);

    public static PlayerPresence? MapPlayerPresence(Wire.PlayerPresence? source) =>
        source == null ? null : new() { Status = MapStatus(source.Status), Metadata = new(source.Metadata) };
}
