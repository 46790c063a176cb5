using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Players;

/// <summary>Hears from a game that its player is there. The answer says when to call again, and whether he plays on another installation, too.</summary>
sealed class PresenceService(Call call) : Wire.Presence.PresenceBase
{
    public override Task<Wire.PresencePingResp> PresencePing(Wire.PresencePingReq request, ServerCallContext context)
    {
        Presences.Keep(call, request.InstallationIdMutex, request.Status, request.Metadata);
        return Task.FromResult(new Wire.PresencePingResp
        {
            NextPingInSecs = Presences.PingInterval,
            InstallationMutexStatus = request.HasInstallationIdMutex && Presences.HasOther(call, request.InstallationIdMutex)
                ? Wire.PresenceInstallationMutexStatus.InstallationMutexStatusConflict
                : Wire.PresenceInstallationMutexStatus.InstallationMutexStatusOk,
        });
    }
}
