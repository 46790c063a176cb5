using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Players;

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
