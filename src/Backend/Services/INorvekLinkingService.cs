namespace Quelto.Norvek.Services;

/// <summary>The ways to sign in that lead to the player's account. None of the calls throws for what a player or a server may do, unless it says so.</summary>
public interface INorvekLinkingService
{
    Task<LinkResult> LinkAccountAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default);
    Task<LinkResult> LinkPlatformAccountAsync(CancellationToken cancellationToken = default);
    Task<bool> UnlinkAccountAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default);
    Task<bool> UnlinkPlatformAccountAsync(CancellationToken cancellationToken = default);
    Task<LinkResult> LinkEmailAccountAsync(string email, string password, CancellationToken cancellationToken = default);

    /// <summary>Takes the account's only address off it, whichever is named here. When none is named, it stays.</summary>
    Task<bool> UnlinkEmailAccountAsync(string? email = null, CancellationToken cancellationToken = default);

    /// <summary>Throws when the backend refuses.</summary>
    Task RequestEmailLinkCodeAsync(string email, CancellationToken cancellationToken = default);
    Task<LinkResult> LinkEmailAccountWithCodeAsync(string email, string? code = null, CancellationToken cancellationToken = default);

    /// <summary>Asks the backend.</summary>
    Task<bool> IsLinkedAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default);
    Task<bool> IsPlatformLinkedAsync(CancellationToken cancellationToken = default);

    /// <summary>Whether the account is linked, as far as is known here: after each start nothing is.</summary>
    bool IsLinked(NorvekLoginType loginType);
    bool IsPlatformLinked { get; }

    Task<LinkedProvidersSnapshot> GetLinkedProvidersAsync(bool reconcileWithServer = true, CancellationToken cancellationToken = default);
    LinkedProvidersSnapshot GetCachedLinkedProviders();

    /// <summary>Whether the account is linked through that sign-in, or through another one that leads to the same place, as far as is known here.</summary>
    ProviderTransitionInfo GetProviderTransition(NorvekLoginType intendedProvider);
    Task<ProviderTransitionInfo> RefreshProviderTransitionAsync(NorvekLoginType intendedProvider, CancellationToken cancellationToken = default);

    /// <summary>The one of the two ways to a Google account that this build takes.</summary>
    NorvekLoginType GetConfiguredGoogleProvider();

    /// <summary>Moves the account's Google sign-in to the way that this build takes. The player may be asked.</summary>
    Task<GoogleMigrationResult> MigrateGoogleProviderAsync(CancellationToken cancellationToken = default);

    /// <summary>Links, or makes one account of two. Without a resolver the registered one is asked.</summary>
    Task<LinkOrMergeResult> LinkOrMergePlatformAccountAsync(IAccountConflictResolver? resolver = null, CancellationToken cancellationToken = default);
    Task<LinkOrMergeResult> LinkOrMergeAccountAsync(NorvekLoginType loginType, IAccountConflictResolver? resolver = null, CancellationToken cancellationToken = default);
    Task<LinkOrMergeResult> LinkOrMergeEmailAccountAsync(
        string email, string password, IAccountConflictResolver? resolver = null, CancellationToken cancellationToken = default);
    Task<LinkOrMergeResult> LinkOrMergeEmailAccountWithCodeAsync(
        string email, IAccountConflictResolver? resolver = null, string? code = null, CancellationToken cancellationToken = default);

    /// <summary>Looks at the account that the last link has met. Throws when there is none.</summary>
    Task<AccountConflictIncomingPreview> PreviewConflictingAccountAsync(CancellationToken cancellationToken = default);

    /// <summary>Makes one account of the player's and of the one that the last link has met. The old token is that of the player's session.</summary>
    Task<AccountMergeResult> MergeAccountsAsync(INorvekAccountMergeHandler? mergeHandler, string? oldToken, CancellationToken cancellationToken = default);

    /// <summary>Ends with the next merge, whoever starts it.</summary>
    Task<AccountMergeOption> WaitForMergeCompletedAsync(CancellationToken cancellationToken = default);

    /// <summary>Tells those who wait that a merge was made without this service.</summary>
    void SignalMergeCompleted(AccountMergeOption option);
}
