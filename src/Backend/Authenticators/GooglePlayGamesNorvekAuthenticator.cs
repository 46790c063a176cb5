using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using UserAuthProvider;

namespace Quelto.Norvek.Internal.Authenticators.Android;

/// <summary>
/// Signs in the player whom the platform's games service vouches for with a code. Like all of the client's ways to sign in it can also do so by the device's id.
/// </summary>
public sealed class GooglePlayGamesNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService)
    : GoogleNorvekAuthenticator(settings, identityService, AuthProviderType.Google)
{
    public override string AuthenticatorId => NorvekAuthenticatorIds.GooglePlayGames;
    protected override string Title => "Google Play Games";

    public override async Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default)
    {
        string code = await GetTokenAsync(info, cancellationToken);
        Log.InfoTag(LogTag, "Authenticating with Google platform token.");
        return await client.AuthenticateGoogleWithCodeAsync(code, cancellationToken);
    }

    protected override Task<LinkResult> TryLinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken) =>
        TryLinkAsync(accountClient, info, isCode: true, cancellationToken);
}
