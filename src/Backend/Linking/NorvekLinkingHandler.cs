using Quelto.Identity;
using Quelto.Norvek.Internal.Authenticators;
using Quelto.Norvek.Internal.Authenticators.Email;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;
using UserAuthProvider;

namespace Quelto.Norvek.Internal;

/// <summary>
/// Links ways to sign in with the player's account, so that he finds it again on other devices, and takes them from it. Every end of it is a result, not an
/// exception.
/// </summary>
public sealed partial class NorvekLinkingHandler(INorvekServer server, Func<NorvekAuthProviderManager?> getProviderManager, NorvekTrackerRegistry trackers)
{
    const string LOG_TAG = nameof(NorvekLinkingHandler);

    public event OnAccountLinkedDelegate? OnAccountLinked;
    public event OnAccountUnlinkedDelegate? OnAccountUnlinked;

    /// <summary>
    /// The credentials of a link that runs, or of the last one that failed because they belong to another account: with them that account can be merged.
    /// </summary>
    public NorvekAuthenticatorInfo? LastLinkInfo { get; private set; }

    static LogCategory Log => NorvekLogger.Linking;

    public Task<LinkResult> LinkAccountAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default)
    {
        if (NorvekAuthProviderMapping.ToIdentityGroup(loginType) != AuthIdentityGroup.Email) return LinkAsync(loginType, null, cancellationToken);
        Log.ErrorTag(LOG_TAG, $"{loginType} is not supported via LinkAccountAsync. Use LinkEmailAccountAsync or LinkEmailAccountWithCodeAsync.");
        return Task.FromResult(LinkResult.Fail);
    }

    public Task<LinkResult> LinkEmailAccountAsync(string email, string password, CancellationToken cancellationToken = default) =>
        LinkAsync(NorvekLoginType.EmailPassword, NorvekAuthenticatorInfo.ForEmailPassword(email, password), cancellationToken);

    public Task<LinkResult> LinkEmailAccountWithCodeAsync(string email, string? code, CancellationToken cancellationToken = default) =>
        LinkAsync(NorvekLoginType.EmailCode, NorvekAuthenticatorInfo.ForEmailCode(email, code), cancellationToken);

    public Task RequestEmailLinkCodeAsync(string email, CancellationToken cancellationToken = default) =>
        GetEmailCodeAuthenticator().RequestLinkCodeAsync(GetAccountClient(), email, cancellationToken);

    public EmailCodeNorvekAuthenticator GetEmailCodeAuthenticator() => GetAuthenticator(NorvekLoginType.EmailCode) as EmailCodeNorvekAuthenticator
        ?? throw new InvalidOperationException("Email code code-request APIs require EmailCodeNorvekAuthenticator (or a subclass). " +
            "A custom INorvekAuthenticator override of EmailCode supports AuthenticateAsync/LinkAsync only.");

    public Task<bool> UnlinkAccountAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default)
    {
        if (NorvekAuthProviderMapping.ToIdentityGroup(loginType) != AuthIdentityGroup.Email) return UnlinkAsync(loginType, null, cancellationToken);
        Log.ErrorTag(LOG_TAG, $"{loginType} is not supported via UnlinkAccountAsync. Use UnlinkEmailAccountAsync.");
        return Task.FromResult(false);
    }

    public Task<bool> UnlinkEmailAccountAsync(string? email, CancellationToken cancellationToken = default) =>
        UnlinkAsync(NorvekLoginType.EmailPassword, new() { Email = email }, cancellationToken);

    /// <summary>Without a session or an answer it is what this device has last heard.</summary>
    public async Task<bool> IsLinkedAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default)
    {
        if (GetAuthenticator(loginType) is not { } authenticator) return false;
        try
        {
            // After a start only the record knows of it.
            if (NorvekAuthProviderMapping.ToIdentityGroup(loginType) is { } group
                && (_providersCache ?? await LoadCacheAsync(cancellationToken)).MakeSnapshot().IsGroupLinked(group))
                authenticator.MarkLinked();
            return string.IsNullOrEmpty(server.AuthToken) ? authenticator.IsLinked : await authenticator.IsLinkedAsync(GetAccountClient(), cancellationToken);
        }
        catch (Exception exception)
        {
            Log.ErrorTag(LOG_TAG, $"IsLinked check failed for {loginType}: {exception.Message}");
            return false;
        }
    }

    public bool IsLinked(NorvekLoginType loginType) => GetAuthenticator(loginType)?.IsLinked == true;
    public void ClearLastLinkInfo() => LastLinkInfo = null;

    /// <summary>Another player may be signed in now.</summary>
    public void ResetSessionState()
    {
        (_providersCache, LastLinkInfo) = (null, null);
        getProviderManager()?.InvalidateLinkedCaches();
    }

    /// <param name="info">Null asks the platform for its player.</param>
    async Task<LinkResult> LinkAsync(NorvekLoginType loginType, NorvekAuthenticatorInfo? info, CancellationToken token)
    {
        if (GetAuthenticator(loginType) is not { } authenticator) return LinkResult.Fail;
        LinkResult result;
        try
        {
            LinkResult? early = null;
            if (info == null) (info, early) = await GetLinkInfoAsync(loginType, token);
            if (info != null) LastLinkInfo = info;
            result = early ?? await authenticator.LinkAsync(GetAccountClient(), info, token);
        }
        catch (Exception exception)
        {
            result = GrpcCallCancellation.IsCancellation(exception) ? LinkResult.Cancel : LinkResult.Fail;
            if (result == LinkResult.Fail) Log.ErrorTag(LOG_TAG, $"Link failed for {loginType}: {exception.Message}");
        }
        // Another link may have begun meanwhile, and an older conflict stays when this one hasn't come so far.
        if (info != null && LastLinkInfo == info) LastLinkInfo = result == LinkResult.AnotherAccountAlreadyExists ? ForMerge(info) : null;
        if (result == LinkResult.Success)
        {
            trackers.NotifyAccountLinkSuccess(loginType);
            await RecordLinkedProviderAsync(loginType, token);
        }
        else if (result == LinkResult.Fail) trackers.NotifyAccountLinkFailed(loginType);
        try { OnAccountLinked?.Invoke(result); }
        catch (Exception exception)
        {
            Log.Exception(exception, $"An OnAccountLinked subscriber threw while handling '{result}'. The link result itself is unaffected.");
        }
        return result;
    }

    async Task<bool> UnlinkAsync(NorvekLoginType loginType, NorvekAuthenticatorInfo? info, CancellationToken token)
    {
        if (GetAuthenticator(loginType) is not { } authenticator) return false;
        bool isUnlinked = false;
        try
        {
            isUnlinked = await authenticator.UnlinkAsync(GetAccountClient(), info, token);
            if (isUnlinked) await RemoveLinkedGroupAsync(loginType, token);
        }
        catch (Exception exception) { Log.ErrorTag(LOG_TAG, $"Unlink failed for {loginType}: {exception.Message}"); }
        try { OnAccountUnlinked?.Invoke(isUnlinked); }
        catch (Exception exception)
        {
            Log.Exception(exception, $"An OnAccountUnlinked subscriber threw while handling '{isUnlinked}'. The unlink result itself is unaffected.");
        }
        return isUnlinked;
    }

    /// <summary>Keeps a token only where it can be shown again. Codes are used up, and the merge gets new ones.</summary>
    static NorvekAuthenticatorInfo ForMerge(NorvekAuthenticatorInfo info) => new()
    {
        UserId = info.UserId,
        Email = info.Email,
        Password = info.Password,
        LoginType = info.LoginType,
        Token = info.LoginType is NorvekLoginType.Apple or NorvekLoginType.Mock ? info.Token : null,
    };

    static async Task<(NorvekAuthenticatorInfo? Info, LinkResult? Early)> GetLinkInfoAsync(NorvekLoginType loginType, CancellationToken token)
    {
        UserAuthInfoResult shown =
            await QueltoPlimsaServices.Get<IIdentityService>().GetUserAuthInfoAsync(NorvekAuthProviderMapping.ToAuthProviderType(loginType), token);
        if (shown.Success) return (NorvekAuthenticatorInfo.FromUserAuthInfo(shown.UserAuthInfo, loginType), null);
        if (NorvekAuthProviderMapping.IsUserCancelled(shown.Error))
        {
            Log.WarnTag(LOG_TAG, $"User cancelled {loginType} link: {shown.Error}");
            return (null, LinkResult.Cancel);
        }
        Log.ErrorTag(LOG_TAG, $"Failed to get {loginType} token: {shown.Error}");
        return (null, LinkResult.Fail);
    }

    INorvekAuthenticator? GetAuthenticator(NorvekLoginType loginType)
    {
        INorvekAuthenticator? authenticator = getProviderManager()?.GetAuthenticator(loginType);
        if (authenticator == null) Log.WarnTag(LOG_TAG, $"Authenticator for {loginType} not available.");
        return authenticator;
    }

    IAccountClient GetAccountClient() =>
        server.IsInitialized ? server.GetClient<IAccountClient>() : throw new InvalidOperationException("Norvek server is not initialized.");
}
