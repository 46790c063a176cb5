using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Codes that prove whose an e-mail address is.</summary>
static class EmailCodes
{
    const long Lifetime = 600;
    const int Tries = 5;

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
        string? hash = call.Find<string>("SELECT code FROM emailCodes WHERE email = @address AND expires > @Now AND tries < @Tries", new { address, call.Now, Tries });
        if (!Secrets.IsPassword(code, hash))
        {
            call.Run("UPDATE emailCodes SET tries = tries + 1 WHERE email = @address", new { address });
            throw new Refusal(StatusCode.InvalidArgument, "wrong or used code", keepsChanges: true);
        }
        call.Run("DELETE FROM emailCodes WHERE email = @address", new { address });
        return address;
    }
}
