using Grpc.Core;
using Local.Protobuf;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Stands in for a phone's platform, which vouches for its players by codes. Whoever names a player gets one for him.</summary>
sealed class GamesService(Call call) : Games.GamesBase
{
    public override Task<GetCodeResp> GetCode(GetCodeReq request, ServerCallContext context)
    {
        if (request.Player.Length == 0) throw new Refusal(StatusCode.InvalidArgument, "no player");
        return Task.FromResult(new GetCodeResp { Code = PlatformCodes.Make(call, request.Player) });
    }
}
