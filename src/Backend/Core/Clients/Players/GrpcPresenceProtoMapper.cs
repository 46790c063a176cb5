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

    public static PresenceStatus MapStatus(Wire.PresenceStatus source) => (PresenceStatus)KnownOrOffline((int)source);
    public static Wire.PresenceStatus MapStatus(PresenceStatus source) => (Wire.PresenceStatus)KnownOrOffline((int)source);

    public static PresenceInstallationMutexStatus MapInstallationMutexStatus(Wire.PresenceInstallationMutexStatus source) =>
        (int)source == 1 ? PresenceInstallationMutexStatus.Conflict : PresenceInstallationMutexStatus.Ok;

    public static PlayerPresence? MapPlayerPresence(Wire.PlayerPresence? source) =>
        source == null ? null : new() { Status = MapStatus(source.Status), Metadata = new(source.Metadata) };

    static int KnownOrOffline(int status) => status is 1 or 2 or 3 ? status : 0;
}
