/*
 * Brings e-mail addresses into one form, so that different spellings can be compared, and refuses
 * what plainly isn't one.
 */
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

static class EmailAddress
{
    /// <summary>One address however it is typed.</summary>
    public static string Normalize(string email)
    {
        string address = email.Trim().ToLowerInvariant();
        int at = address.IndexOf('@');
        if (at < 1 || at == address.Length - 1) throw new Refusal(StatusCode.InvalidArgument, "no e-mail address");
        return address;
    }
}
