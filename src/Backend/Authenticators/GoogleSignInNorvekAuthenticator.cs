using Grpc.Core;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using UserAuthProvider;

namespace Quelto.Norvek.Internal.Authenticators.GoogleSignIn;

/// <summary>Signs in with Google itself. No platform has it built in: an application that wants it adds it.</summary>
public sealed class GoogleSignInNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService)
    : GoogleNorvekAuthenticator(settings, identityService, AuthProviderType.GoogleSignIn)
{
    public override string AuthenticatorId => NorvekAuthenticatorIds.GoogleSignIn;
    protected override string Title => "Google Sign-In";

    static bool IsCode => GoogleSignInAuthConfig.TokenMode == GoogleSignInTokenMode.AuthCode;

    public override async Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default)
    {
        string token = await GetTokenAsync(info, cancellationToken);
        bool isCode = IsCode;
        Log.InfoTag(LogTag, $"Authenticating with Google Sign-In token (mode={GoogleSignInAuthConfig.TokenMode})");
        try { return await Authenticate(isCode); }
        catch (RpcException refused) when (IsUnknown(refused))
        {
            Log.WarnTag(LogTag, $"Primary Google auth RPC failed ({refused.StatusCode}); trying alternate token mode.");
            return await Authenticate(!isCode);
        }

        Task<Session> Authenticate(bool code) => code
            ? client.AuthenticateGoogleWithCodeAsync(token, cancellationToken)
            : client.AuthenticateGoogleAsync(token, cancellationToken);
    }

    protected override Task<LinkResult> TryLinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken) =>
        TryLinkAsync(accountClient, info, IsCode, cancellationToken);
}
