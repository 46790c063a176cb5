using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Codes by which the platform vouches for one of its players.</summary>
static class PlatformCodes
{
    const long Lifetime = 600;

    public static string Make(Call call, string player)
    {
        string code = Secrets.NewToken();
        call.Run("DELETE FROM platformCodes WHERE expires <= @Now", call);
        call.Run("INSERT INTO platformCodes (code, player, expires) VALUES (@Hash, @player, @Expires)",
            new { Hash = Secrets.HashToken(code), player, Expires = call.Now + Lifetime });
        return code;
    }

    /// <summary>Uses the code up and answers the player.</summary>
    public static string Take(Call call, string code) =>
        call.Find<string>("DELETE FROM platformCodes WHERE code = @Hash AND expires > @Now RETURNING player", new { Hash = Secrets.HashToken(code), call.Now })
        ?? throw new Refusal(StatusCode.InvalidArgument, "wrong or used code");
}
