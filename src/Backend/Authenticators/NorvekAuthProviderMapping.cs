using Quelto.Norvek.Services;
using UserAuthProvider;

namespace Quelto.Norvek.Internal;

/// <summary>Which platform vouches for the player in each way to sign in, and in which place of the account the backend keeps the link.</summary>
public static class NorvekAuthProviderMapping
{
    public static AuthProviderType ToAuthProviderType(NorvekLoginType loginType) => loginType switch
    {
        NorvekLoginType.Apple => AuthProviderType.Apple,
        NorvekLoginType.GooglePlayGames => AuthProviderType.Google,
        NorvekLoginType.Mock => AuthProviderType.Mock,
        NorvekLoginType.GameCenter => AuthProviderType.AppleGameCenter,
        NorvekLoginType.GoogleSignIn => AuthProviderType.GoogleSignIn,
        _ => AuthProviderType.None,
    };

    public static AuthIdentityGroup? ToIdentityGroup(NorvekLoginType loginType) => loginType switch
    {
        NorvekLoginType.GooglePlayGames or NorvekLoginType.GoogleSignIn => AuthIdentityGroup.Google,
        NorvekLoginType.Apple => AuthIdentityGroup.Apple,
        NorvekLoginType.GameCenter => AuthIdentityGroup.GameCenter,
        NorvekLoginType.EmailPassword or NorvekLoginType.EmailCode => AuthIdentityGroup.Email,
        _ => null,
    };

    public static bool IsGroupLinkedOnServer(AuthIdentityGroup group, Account? account) => !string.IsNullOrEmpty(group switch
    {
        AuthIdentityGroup.Google => account?.User?.GoogleId,
        AuthIdentityGroup.Apple => account?.User?.AppleId,
        AuthIdentityGroup.GameCenter => account?.User?.GameCenterId,
        AuthIdentityGroup.Email => account?.Email,
        _ => null,
    });

    public static bool IsUserCancelled(string? error) => error?.Contains("cancel", StringComparison.OrdinalIgnoreCase) == true;
}
