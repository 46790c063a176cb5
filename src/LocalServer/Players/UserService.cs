/*
 * Answers questions about a user's last call and last known installation, from the tables users
 * and installations. Requests for the attributes or the last activity of one user go through
 * Player.Require and so refuse an unknown id, while the request for many versions skips ids
 * without an installation. Deleting is limited to the caller's own row.
 */
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Players;

/// <summary>Tells when a user last played, on which platform and with which version.</summary>
sealed class UserService(Call call) : Wire.UserService.UserServiceBase
{
    public override Task<Wire.GetUserClientAttributesResp> GetUserClientAttributes(Wire.GetUserClientAttributesReq request, ServerCallContext context)
    {
        Player player = Player.Require(call, request.UserId);
        // ClientAttributes is set even without an installation; Platform and Version then stay
        // unset, which differs from the NotFound of an unknown user.
        Wire.GetUserClientAttributesResp response = new() { UserId = player.Id, ClientAttributes = new() };
        if (Installations.Find(call, player.Id) is { } installation)
        {
            response.ClientAttributes.Platform = new() { Platform = installation.Platform, UpdatedUnix = installation.PlatformSince };
            response.ClientAttributes.Version = new() { Version = installation.Version, UpdatedUnix = installation.VersionSince };
        }
        return Task.FromResult(response);
    }

    public override Task<Wire.GetUserClientVersionsResp> GetUserClientVersions(Wire.GetUserClientVersionsReq request, ServerCallContext context)
    {
        Wire.GetUserClientVersionsResp response = new();
        // Looks only at installations, so an unknown user and one without a recorded installation
        // are both left out.
        foreach (string user in request.UserIds)
            if (Installations.Find(call, user) is { } installation)
                response.Versions[user] = installation.Version;
        return Task.FromResult(response);
    }

    public override Task<Wire.DeleteUserClientAttributesResp> DeleteUserClientAttributes(Wire.DeleteUserClientAttributesReq request, ServerCallContext context)
    {
        if (request.UserId != call.User) throw new Refusal(StatusCode.PermissionDenied, "another user's");
        // Succeeds as well when there is no row. The next Installations.Keep inserts a new one,
        // and both of its times start afresh.
        call.Run("DELETE FROM installations WHERE user = @User", new { call.User });
        return Task.FromResult(new Wire.DeleteUserClientAttributesResp());
    }

    public override Task<Wire.GetUserLastActiveTimeResp> GetUserLastActiveTime(Wire.GetUserLastActiveTimeReq request, ServerCallContext context)
    {
        Player player = Player.Require(call, request.UserId);
        return Task.FromResult(new Wire.GetUserLastActiveTimeResp { UserId = player.Id, LastActiveTimeUnix = (int)player.LastCall });
    }
}
