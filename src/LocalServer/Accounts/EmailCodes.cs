using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Codes that prove whose an e-mail address is.</summary>
static class EmailCodes
{
    const long Lifetime = 600;

    /// <summary>Sends a code, and answers alike for known and unknown addresses.</summary>
    public static async Task Send(Call call, string email)
    {
        string address = EmailAddress.Normalize(email);
        string code = Secrets.NewDigits();
        string hash = await call.Beside(() => Secrets.HashPassword(code));
        call.Run("INSERT OR REPLACE INTO emailCodes (email, code, expires) VALUES (@address, @hash, @Expires)",
            new { address, hash, Expires = call.Now + Lifetime });
        call.Options.Send(new(address, code));
    }

    /// <summary>Uses the code up and answers the address.</summary>
    public static async Task<string> Take(Call call, string email, string code)
    {
        string address = EmailAddress.Normalize(email);
        bool isLast = Guesses.Begin(call, address);
        string? hash = call.Find<string>("SELECT code FROM emailCodes WHERE email = @address AND expires > @Now", new { address, call.Now });
        bool isRight = await call.Beside(() => Secrets.IsPassword(code, hash));
        // The last wrong guess takes the code away, as the right one does. Of two who show the same code at once, one is too late.
        bool isTaken = (isRight || isLast) && call.Run("DELETE FROM emailCodes WHERE email = @address AND code = @hash", new { address, hash }) == 1;
        if (!isRight || !isTaken) throw new Refusal(StatusCode.InvalidArgument, "wrong or used code", keepsChanges: true);
        Guesses.Forget(call, address);
        return address;
    }
}
