using Quelto.Identity;
using Quelto.Norvek.Internal.Authenticators.Android;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal.Authenticators;

/// <summary>Knows the ways to sign in that the client has for this platform.</summary>
static class NorvekAuthenticatorBuilder
{
    /// <summary>In the order in which they are offered.</summary>
    public static readonly NorvekLoginType[] BuiltIn = [NorvekLoginType.GooglePlayGames];

    /// <summary>The one by which every device signs in.</summary>
    public static NorvekLoginType GetPlatformLoginType()
    {
        NorvekLogger.Auth.Debug(nameof(GetPlatformLoginType));
        return NorvekLoginType.GooglePlayGames;
    }

    public static INorvekAuthenticator Create(NorvekLoginType loginType, INorvekSettings settings, IIdentityService identityService)
    {
        NorvekLogger.Auth.Info("Creating authenticator for " + loginType);
        return loginType switch
        {
            NorvekLoginType.GooglePlayGames => new GooglePlayGamesNorvekAuthenticator(settings, identityService),
            NorvekLoginType.Apple => throw new InvalidOperationException("Apple Auth is only available in iOS"),
            NorvekLoginType.GameCenter => throw new InvalidOperationException("Game Center Auth is only available on iOS"),
            _ => throw new InvalidOperationException($"{loginType} Auth is not available"),
        };
    }
}
