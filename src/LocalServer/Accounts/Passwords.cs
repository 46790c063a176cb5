using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

static class Passwords
{
    /// <summary>The user of this address. An unknown one looks like a wrong password.</summary>
    public static async Task<string> SignIn(Call call, string email, string password)
    {
        string address = EmailAddress.Normalize(email);
        Guesses.Begin(call, address);
        string? hash = call.Find<string>("SELECT password FROM identities WHERE kind = @Email AND value = @address", new { Identities.Email, address });
        bool isRight = await call.Beside(() => Secrets.IsPassword(password, hash));
        if (!isRight || Identities.Owner(call, Identities.Email, address) is not { } user)
            throw new Refusal(StatusCode.Unauthenticated, "wrong address or password");
        Guesses.Forget(call, address);
        return user;
    }

    /// <summary>
    /// For an address that a code has linked to the caller's account. Who could link any address by a password alone would keep the
    /// key to the account of whoever proves later that it is his.
    /// </summary>
    public static async Task Set(Call call, string email, string password)
    {
        if (password.Length == 0) throw new Refusal(StatusCode.InvalidArgument, "no password");
        string address = EmailAddress.Normalize(email);
        string? owner = Identities.Owner(call, Identities.Email, address);
        if (owner == null) throw new Refusal(StatusCode.FailedPrecondition, "link the address by a code first");
        if (owner != call.User) throw new Refusal(StatusCode.AlreadyExists, "it belongs to another account");
        string hash = await call.Beside(() => Secrets.HashPassword(password));
        call.Run("UPDATE identities SET password = @hash WHERE kind = @Email AND value = @address AND user = @User",
            new { hash, Identities.Email, address, call.User });
    }
}
