using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal.Authenticators;

/// <summary>Makes one of the client's own ways to sign in, for an application that wants to add it or to build on it.</summary>
public static class NorvekAuthenticatorFactory
{
    /// <summary>Makes the one that belongs to this platform.</summary>
    public static INorvekAuthenticator Create(INorvekSettings settings, IIdentityService identityService) =>
        Create(NorvekAuthenticatorBuilder.GetPlatformLoginType(), settings, identityService);

    public static INorvekAuthenticator Create(NorvekLoginType loginType, INorvekSettings settings, IIdentityService identityService) =>
        NorvekAuthenticatorBuilder.Create(loginType, settings, identityService);
}
