using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

static class Passwords
{
    /// <summary>The user of this address. An unknown one looks like a wrong password.</summary>
    public static string SignIn(Call call, string email, string password)
    {
        string address = EmailAddress.Normalize(email);
        Guesses.Check(call, address);
        string? hash = call.Find<string>("SELECT password FROM identities WHERE kind = @Email AND value = @address", new { Identities.Email, address });
        if (!Secrets.IsPassword(password, hash))
        {
            Guesses.Miss(call, address);
            throw new Refusal(StatusCode.Unauthenticated, "wrong address or password", keepsChanges: true);
        }
        Guesses.Forget(call, address);
        return Identities.Owner(call, Identities.Email, address)!;
    }
}
