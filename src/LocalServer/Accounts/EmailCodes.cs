using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Codes that prove whose an e-mail address is.</summary>
static class EmailCodes
{
    const long Lifetime = 600;

    /// <summary>The same for known and unknown addresses.</summary>
    public static void Send(Call call, string email)
    {
        string address = EmailAddress.Normalize(email);
        string code = Secrets.NewDigits();
        call.Run("INSERT OR REPLACE INTO emailCodes (email, code, expires) VALUES (@address, @Hash, @Expires)",
            new { address, Hash = Secrets.HashPassword(code), Expires = call.Now + Lifetime });
        call.Options.Send(new(address, code));
    }

    /// <summary>Uses the code up and answers the address.</summary>
    public static string Take(Call call, string email, string code)
    {
        string address = EmailAddress.Normalize(email);
        Guesses.Check(call, address);
        string? hash = call.Find<string>("SELECT code FROM emailCodes WHERE email = @address AND expires > @Now", new { address, call.Now });
        if (!Secrets.IsPassword(code, hash))
        {
            if (Guesses.Miss(call, address)) Forget(call, address);
            throw new Refusal(StatusCode.InvalidArgument, "wrong or used code", keepsChanges: true);
        }
        Guesses.Forget(call, address);
        Forget(call, address);
        return address;
    }

    static void Forget(Call call, string address) => call.Run("DELETE FROM emailCodes WHERE email = @address", new { address });
}
