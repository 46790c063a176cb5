using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal.Authenticators.Android;

/// <summary>Signs in the device, or the player whom the platform vouches for.</summary>
public sealed class GooglePlayGamesNorvekAuthenticator : INorvekAuthenticator
{
    const string LOG_TAG = nameof(GooglePlayGamesNorvekAuthenticator);

    readonly string _deviceId;
    readonly IIdentityService _identityService;

    public GooglePlayGamesNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService)
    {
        _identityService = identityService;
        _deviceId = identityService.GetDeviceId(settings) is { } id && !string.IsNullOrWhiteSpace(id)
            ? id
            : throw new MissingDeviceIdException(settings.UseStickyId, nameof(settings));
        NorvekLogger.Auth.InfoTag(LOG_TAG, "Initialized with deviceId: " + NorvekLogger.Shorten(_deviceId));
    }

    public string AuthenticatorId => NorvekAuthenticatorIds.GooglePlayGames;

    public Task<Session> AuthenticateAsyncWithDeviceId(INorvekApiClient client, CancellationToken cancellationToken = default)
    {
        NorvekLogger.Auth.InfoTag(LOG_TAG, "Authenticating with device ID: " + NorvekLogger.Shorten(_deviceId));
        return client.AuthenticateDeviceAsync(_deviceId, _identityService.GetQueltoId(), cancellationToken);
    }

    /// <summary>The platform's code is good for one call.</summary>
    public Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default)
    {
        NorvekLogger.Auth.InfoTag(LOG_TAG, "Authenticating with Google platform token.");
        return client.AuthenticateGoogleWithCodeAsync(info.Token ?? "", cancellationToken);
    }
}
