using Quelto.Norvek.Internal.Authenticators;
using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

// Linking and merging. The answers belong to one player: another one's sign-in forgets them.
public sealed partial class NorvekApiService
{
    readonly NorvekLinkingHandler linking;
    readonly NorvekAccountMergeHandler merging;
    readonly NorvekLinkOrMergeCoordinator linkOrMerge;

    string? lastUserId;

    // For whom the Google sign-in needs no further look in this session.
    string? migratedUserId;

    public event OnAccountLinkedDelegate? OnAccountLinked { add => linking.OnAccountLinked += value; remove => linking.OnAccountLinked -= value; }
    public event OnAccountUnlinkedDelegate? OnAccountUnlinked { add => linking.OnAccountUnlinked += value; remove => linking.OnAccountUnlinked -= value; }
    public event OnAccountMergedDelegate? OnAccountMerged { add => merging.OnAccountMerged += value; remove => merging.OnAccountMerged -= value; }

    public bool IsPlatformLinked => IsLinked(PlatformLoginType);

    public Task<LinkResult> LinkAccountAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default) =>
        linking.LinkAccountAsync(loginType, cancellationToken);

    public Task<LinkResult> LinkPlatformAccountAsync(CancellationToken cancellationToken = default) => LinkAccountAsync(PlatformLoginType, cancellationToken);

    public Task<bool> UnlinkAccountAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default) =>
        linking.UnlinkAccountAsync(loginType, cancellationToken);

    public Task<bool> UnlinkPlatformAccountAsync(CancellationToken cancellationToken = default) => UnlinkAccountAsync(PlatformLoginType, cancellationToken);

    public Task<LinkResult> LinkEmailAccountAsync(string email, string password, CancellationToken cancellationToken = default) =>
        linking.LinkEmailAccountAsync(email, password, cancellationToken);

    public Task<bool> UnlinkEmailAccountAsync(string? email = null, CancellationToken cancellationToken = default) =>
        linking.UnlinkEmailAccountAsync(email, cancellationToken);

    public Task RequestEmailLinkCodeAsync(string email, CancellationToken cancellationToken = default) =>
        linking.RequestEmailLinkCodeAsync(email, cancellationToken);

    public Task<LinkResult> LinkEmailAccountWithCodeAsync(string email, string? code = null, CancellationToken cancellationToken = default) =>
        linking.LinkEmailAccountWithCodeAsync(email, code, cancellationToken);

    public Task RequestEmailAuthenticationCodeAsync(string email, CancellationToken cancellationToken = default) =>
        linking.GetEmailCodeAuthenticator().RequestAuthenticationCodeAsync(Ready(norvekApiClient), email, cancellationToken);

    public Task<Session> AuthenticateWithEmailCodeAsync(string email, string? code = null, CancellationToken cancellationToken = default) =>
        authHandler.AuthenticateWithPlatformAsyncFromAuthInfo(NorvekAuthenticatorInfo.ForEmailCode(email, code), cancellationToken);

    public Task<bool> IsLinkedAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default) =>
        linking.IsLinkedAsync(loginType, cancellationToken);

    public Task<bool> IsPlatformLinkedAsync(CancellationToken cancellationToken = default) => IsLinkedAsync(PlatformLoginType, cancellationToken);
    public bool IsLinked(NorvekLoginType loginType) => linking.IsLinked(loginType);

    public Task<LinkedProvidersSnapshot> GetLinkedProvidersAsync(bool reconcileWithServer = true, CancellationToken cancellationToken = default) =>
        reconcileWithServer ? linking.RefreshLinkedProvidersAsync(cancellationToken) : Task.FromResult(GetCachedLinkedProviders());

    public LinkedProvidersSnapshot GetCachedLinkedProviders() => linking.GetCachedLinkedProviders();
    public ProviderTransitionInfo GetProviderTransition(NorvekLoginType intendedProvider) => linking.GetProviderTransition(intendedProvider);

    public Task<ProviderTransitionInfo> RefreshProviderTransitionAsync(NorvekLoginType intendedProvider, CancellationToken cancellationToken = default) =>
        linking.RefreshProviderTransitionAsync(intendedProvider, cancellationToken);

    public NorvekLoginType GetConfiguredGoogleProvider() => NorvekAuthenticatorBuilder.ActiveGoogleProvider;

    public Task<GoogleMigrationResult> MigrateGoogleProviderAsync(CancellationToken cancellationToken = default) =>
        linking.MigrateGoogleProviderAsync(GetConfiguredGoogleProvider(), GoogleMigrationTrigger.Manual, cancellationToken);

    public Task<LinkOrMergeResult> LinkOrMergePlatformAccountAsync(IAccountConflictResolver? resolver = null, CancellationToken cancellationToken = default) =>
        LinkOrMergeAccountAsync(PlatformLoginType, resolver, cancellationToken);

    public Task<LinkOrMergeResult> LinkOrMergeAccountAsync(
        NorvekLoginType loginType, IAccountConflictResolver? resolver = null, CancellationToken cancellationToken = default) =>
        linkOrMerge.LinkOrMergeAsync(token => linking.LinkAccountAsync(loginType, token), loginType, resolver, cancellationToken);

    public Task<LinkOrMergeResult> LinkOrMergeEmailAccountAsync(
        string email, string password, IAccountConflictResolver? resolver = null, CancellationToken cancellationToken = default) =>
        linkOrMerge.LinkOrMergeAsync(token => linking.LinkEmailAccountAsync(email, password, token), NorvekLoginType.EmailPassword, resolver, cancellationToken);

    public Task<LinkOrMergeResult> LinkOrMergeEmailAccountWithCodeAsync(
        string email, IAccountConflictResolver? resolver = null, string? code = null, CancellationToken cancellationToken = default) =>
        linkOrMerge.LinkOrMergeAsync(token => linking.LinkEmailAccountWithCodeAsync(email, code, token), NorvekLoginType.EmailCode, resolver, cancellationToken);

    public Task<AccountConflictIncomingPreview> PreviewConflictingAccountAsync(CancellationToken cancellationToken = default) =>
        merging.PreviewConflictingAccountAsync(null, cancellationToken);

    public Task<AccountMergeResult> MergeAccountsAsync(INorvekAccountMergeHandler? mergeHandler, string? oldToken, CancellationToken cancellationToken = default) =>
        merging.MergeAccountsAsync(mergeHandler, oldToken, cancellationToken);

    public Task<AccountMergeOption> WaitForMergeCompletedAsync(CancellationToken cancellationToken = default) =>
        merging.WaitForMergeCompletedAsync(cancellationToken);

    public void SignalMergeCompleted(AccountMergeOption option) => merging.SignalMergeCompleted(option);

    void ForgetPlayer()
    {
        (lastUserId, migratedUserId) = (null, null);
        ForgetLinks();
    }

    void ForgetLinks()
    {
        linking.ResetSessionState();
        merging.ResetSessionState();
        merging.CancelArmedWaitOnUserChange();
    }

    /// <summary>Forgets what was known of another player's links, and moves a Google sign-in to the way that this build takes.</summary>
    async void OnPlayerKnown(string userId, bool recovered)
    {
        if (lastUserId != null && lastUserId != userId) ForgetLinks();
        lastUserId = userId;
        if (migratedUserId == userId) return;
        try
        {
            NorvekLoginType target = GetConfiguredGoogleProvider();
            if (!await linking.ShouldSkipAutoGoogleMigrationAsync(target))
            {
                GoogleMigrationResult result = await linking.MigrateGoogleProviderAsync(target, GoogleMigrationTrigger.Automatic);
                if (result.Status == GoogleMigrationStatus.Failed) return;
                if (result.From != null && result.From != target)
                    NorvekLogger.Auth.InfoTag(nameof(NorvekApiService), $"Google link: {result.Status}, from {result.From} to {target}.");
            }
            migratedUserId = userId;
        }
        catch (Exception exception) { NorvekLogger.Auth.Exception(exception, "Automatic Google provider migration failed (non-fatal)."); }
    }
}
