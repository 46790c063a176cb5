using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>The ways to sign in. Each leads to one user.</summary>
static class Identities
{
    public const string Device = "device";
    public const string Google = "google";
    public const string Email = "email";

    public static string? Owner(Call call, string kind, string value) =>
        call.Find<string>("SELECT user FROM identities WHERE kind = @kind AND value = @value", new { kind, value });

    /// <summary>The user of this identity, new if nobody has it.</summary>
    public static string OwnerOrNew(Call call, string kind, string value)
    {
        if (Owner(call, kind, value) is { } owner) return owner;
        string user = Guid.NewGuid().ToString();
        call.Run("INSERT INTO users (id, created, updated, lastCall) VALUES (@user, @Now, @Now, @Now)", new { user, call.Now });
        Add(call, user, kind, value);
        return user;
    }

    /// <summary>Gives the caller one more way to sign in. A refusal keeps what led here: a code that was shown is used up.</summary>
    public static void Link(Call call, string kind, string value)
    {
        string? owner = Owner(call, kind, value);
        if (owner == null)
        {
            if (kind != Device && Of(call, call.User, kind).Any())
                throw new Refusal(StatusCode.FailedPrecondition, "the account already has another one of this kind", keepsChanges: true);
            Add(call, call.User, kind, value);
        }
        else if (owner != call.User) throw new Refusal(StatusCode.AlreadyExists, "it belongs to another account", keepsChanges: true);
    }

    static void Add(Call call, string user, string kind, string value) =>
        call.Run("INSERT INTO identities (kind, value, user) VALUES (@kind, @value, @user)", new { kind, value, user });

    /// <summary>In the order in which they were added.</summary>
    public static IEnumerable<string> Of(Call call, string user, string kind) =>
        call.List<string>("SELECT value FROM identities WHERE user = @user AND kind = @kind ORDER BY rowid", new { user, kind });

    /// <summary>Whether nothing but this leads to the caller's account.</summary>
    public static bool IsLast(Call call, string kind, string value) =>
        call.Find<long>("SELECT count(*) FROM identities WHERE user = @User AND NOT (kind = @kind AND value = @value)", new { call.User, kind, value }) == 0;

    public static void Remove(Call call, string kind, string value) =>
        call.Run("DELETE FROM identities WHERE user = @User AND kind = @kind AND value = @value", new { call.User, kind, value });

    /// <summary>An account has one address and one platform player at most: where it has its own, the other one's is dropped.</summary>
    public static void Move(Call call, string from, string to) => call.Run("""
        UPDATE identities SET user = @to
        WHERE user = @from AND (kind = @Device OR kind NOT IN (SELECT kind FROM identities WHERE user = @to));
        UPDATE OR IGNORE publisherIds SET user = @to WHERE user = @from;
        """, new { from, to, Device });
}
