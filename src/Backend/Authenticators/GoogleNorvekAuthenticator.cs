using Grpc.Core;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using UserAuthProvider;

namespace Quelto.Norvek.Internal.Authenticators;

/// <summary>
/// Signs in with Google's word for who the player is. It comes as a code or as a token, which look alike and go to the backend by different calls: when one
/// call doesn't know what it got, the other one is tried.
/// </summary>
public abstract class GoogleNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, AuthProviderType provider)
    : DeviceNorvekAuthenticator(settings, identityService)
{
    protected override AuthIdentityGroup Group => AuthIdentityGroup.Google;

    /// <summary>
    /// Gives the code or token. It is missing after a link that met another account, since each is good only once: then the platform is asked for a new one.
    /// </summary>
    protected async Task<string> GetTokenAsync(NorvekAuthenticatorInfo? info, CancellationToken cancellationToken)
    {
        if (!string.IsNullOrEmpty(info?.Token)) return info.Token;
        Log.InfoTag(LogTag, "Google token missing for merge re-auth; fetching a fresh token from Identity.");
        UserAuthInfoResult fresh = await IdentityService.GetUserAuthInfoAsync(provider, cancellationToken);
        string? token = fresh.UserAuthInfo?.Token;
        if (!string.IsNullOrEmpty(token)) return token;
        Log.ErrorTag(LogTag, "Failed to refresh Google token for merge re-auth: " + fresh.Error);
        throw new InvalidOperationException(
            fresh.Success ? "Identity returned an empty platform token for merge." : "Failed to refresh platform token for merge: " + fresh.Error);
    }

    protected async Task<LinkResult> TryLinkAsync(
        IAccountClient accountClient, NorvekAuthenticatorInfo? info, bool isCode, CancellationToken cancellationToken)
    {
        string? token = info?.Token;
        if (string.IsNullOrEmpty(token))
        {
            UserAuthInfoResult fresh = await IdentityService.GetUserAuthInfoAsync(provider, cancellationToken);
            if (!fresh.Success && NorvekAuthProviderMapping.IsUserCancelled(fresh.Error)) return LinkResult.Cancel;
            token = fresh.UserAuthInfo?.Token;
            if (string.IsNullOrEmpty(token))
            {
                Log.ErrorTag(LogTag, "Failed to get user and token auth info. " + fresh.Error);
                return LinkResult.Fail;
            }
        }
        // Failures that mean something, as an account that is taken, go on to the caller.
        try { await Link(isCode); }
        catch (RpcException refused) when (IsUnknown(refused))
        {
            Log.WarnTag(LogTag, $"{CallOf(isCode)} failed ({refused.StatusCode}); trying {CallOf(!isCode)} fallback.");
            try { await Link(!isCode); }
            catch (RpcException again) when (ResultOf(again) == null)
            {
                Log.ErrorTag(LogTag, $"{CallOf(!isCode)} fallback failed: {again.StatusCode}:{again.Status.Detail}");
                return LinkResult.Fail;
            }
        }
        return LinkResult.Success;

        Task Link(bool code) => code
            ? accountClient.LinkGoogleWithCodeAsync(token, cancellationToken)
            : accountClient.LinkGoogleAsync(token, cancellationToken);
    }

    protected override Task UnlinkAsync(IAccountClient accountClient, CancellationToken cancellationToken) => accountClient.UnlinkGoogleAsync(cancellationToken);

    static string CallOf(bool isCode) => isCode ? nameof(IAccountClient.LinkGoogleWithCodeAsync) : nameof(IAccountClient.LinkGoogleAsync);

    /// <summary>Whether the backend took a code for a token, or a token for a code, and so didn't know it.</summary>
    protected static bool IsUnknown(RpcException refused) => refused.StatusCode is StatusCode.InvalidArgument or StatusCode.Unauthenticated;
}
