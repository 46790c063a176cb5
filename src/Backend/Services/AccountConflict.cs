using Quelto.Norvek.Internal;

namespace Quelto.Norvek;

public enum AccountConflictChoice { KeepCurrentAccount, SwitchToIncomingAccount, Abort }

/// <summary>One of two accounts that a player has.</summary>
/// <param name="CreatedAt">Null when the backend doesn't tell.</param>
public sealed record AccountSide(string? UserId, bool IsCurrentSession, string? DisplayName = null, DateTime? CreatedAt = null);

/// <summary>The other account, seen by signing in to it unnoticed.</summary>
public sealed record AccountConflictIncomingPreview(string UserId, string SessionToken, string? DisplayName, DateTime? CreatedAt);

/// <summary>A sign-in that the player wants to link already leads to another account of his.</summary>
/// <param name="Incoming">The other account. It is blank before somebody looks at it.</param>
/// <param name="Reason">For the log, in English.</param>
/// <param name="RequiresFreshEmailCode">The player's code is used up; he will get another one.</param>
/// <param name="PreviewIncomingHook">Looks at the other account.</param>
public sealed record AccountConflict(
    AccountSide Current, AccountSide Incoming, string Provider, string Reason, bool RequiresFreshEmailCode,
    Func<CancellationToken, Task<AccountConflictIncomingPreview>>? PreviewIncomingHook = null)
{
    public Task<AccountConflictIncomingPreview> PreviewIncomingAsync(CancellationToken cancellationToken = default) => PreviewIncomingHook?.Invoke(cancellationToken)
        ?? throw new InvalidOperationException("PreviewIncomingAsync is not available for this AccountConflict instance: " +
            "it was constructed without preview capability (e.g. via the public constructor).");
}

/// <summary>Asks the player which of his accounts goes on.</summary>
public interface IAccountConflictResolver
{
    Task<AccountConflictChoice> ResolveAsync(AccountConflict conflict, CancellationToken cancellationToken);
}

/// <summary>Holds the game's resolver, which is asked when a call brings none of its own.</summary>
public static class AccountConflictResolverRegistry
{
    public static IAccountConflictResolver? Resolver { get; private set; }

    public static void Register(IAccountConflictResolver? resolver) => Resolver = RegisteredHook.Replace(Resolver, resolver);
}
