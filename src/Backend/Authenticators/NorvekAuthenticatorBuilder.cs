using Quelto.Identity;
using Quelto.Norvek.Internal.Authenticators.Android;
using Quelto.Norvek.Internal.Authenticators.Email;
using Quelto.Norvek.Internal.Authenticators.GoogleSignIn;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal.Authenticators;

/// <summary>Knows the ways to sign in that the client has for this platform.</summary>
static class NorvekAuthenticatorBuilder
{
    /// <summary>The ways to sign in that are built in, in the order in which they are offered.</summary>
    public static readonly NorvekLoginType[] BuiltIn = [NorvekLoginType.GooglePlayGames, NorvekLoginType.EmailPassword, NorvekLoginType.EmailCode];

    /// <summary>The one of the two ways to a Google account that this build takes.</summary>
    public const NorvekLoginType ActiveGoogleProvider = NorvekLoginType.GooglePlayGames;

    /// <summary>The sign-in that belongs to this platform.</summary>
    public static NorvekLoginType GetPlatformLoginType()
    {
        NorvekLogger.Auth.Debug(nameof(GetPlatformLoginType));
        return NorvekLoginType.GooglePlayGames;
    }

    /// <param name="emailLinkCache">For the two that use an e-mail address.</param>
    public static INorvekAuthenticator Create(
        NorvekLoginType loginType, INorvekSettings settings, IIdentityService identityService, LinkCache? emailLinkCache = null)
    {
        NorvekLogger.Auth.Info("Creating authenticator for " + loginType);
        return loginType switch
        {
            NorvekLoginType.GooglePlayGames => new GooglePlayGamesNorvekAuthenticator(settings, identityService),
            NorvekLoginType.EmailPassword => new EmailPasswordNorvekAuthenticator(settings, identityService, emailLinkCache),
            NorvekLoginType.EmailCode => new EmailCodeNorvekAuthenticator(settings, identityService, emailLinkCache),
            NorvekLoginType.GoogleSignIn => new GoogleSignInNorvekAuthenticator(settings, identityService),
            NorvekLoginType.Apple => throw new InvalidOperationException("Apple Auth is only available in iOS"),
            NorvekLoginType.GameCenter => throw new InvalidOperationException("Game Center Auth is only available on iOS"),
            _ => throw new InvalidOperationException($"{loginType} Auth is not available"),
        };
    }
}
