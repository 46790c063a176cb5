using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Signs in by address and password, and slows down who guesses.</summary>
static class Passwords
{
    const int Misses = 5;
    const long Pause = 60;

    /// <summary>The user. An unknown address looks like a wrong password.</summary>
    public static string SignIn(Call call, string email, string password)
    {
        string address = EmailAddress.Normalize(email);
        call.Run("DELETE FROM wrongPasswords WHERE last <= @Over", new { Over = call.Now - Pause });
        if (call.Find<int>("SELECT count FROM wrongPasswords WHERE email = @address", new { address }) >= Misses)
            throw new Refusal(StatusCode.ResourceExhausted, "too many wrong passwords; wait a minute");
        string? hash = call.Find<string>("SELECT password FROM identities WHERE kind = @Email AND value = @address", new { Identities.Email, address });
        if (!Secrets.IsPassword(password, hash))
        {
            call.Run("""
                INSERT INTO wrongPasswords (email, count, last) VALUES (@address, 1, @Now)
                ON CONFLICT DO UPDATE SET count = count + 1, last = @Now
                """, new { address, call.Now });
            throw new Refusal(StatusCode.Unauthenticated, "wrong address or password", keepsChanges: true);
        }
        call.Run("DELETE FROM wrongPasswords WHERE email = @address", new { address });
        return Identities.Owner(call, Identities.Email, address)!;
    }
}
