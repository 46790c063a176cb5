using UserAuthProvider;

namespace Quelto.Norvek.Services;

/// <summary>One way to sign in. It gives sessions and keeps none. What it links or unlinks belongs to the account that is signed in.</summary>
public interface INorvekAuthenticator
{
    string AuthenticatorId { get; }

    /// <summary>Signs this device in; it gets an account when it has none.</summary>
    Task<Session> AuthenticateAsyncWithDeviceId(INorvekApiClient client, CancellationToken cancellationToken = default);

    /// <summary>Signs in with what the player has to show.</summary>
    Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default);
    string GetAuthIdentifier() => AuthenticatorId;

    Task<LinkResult> LinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken = default);

    /// <summary>False when it is still linked.</summary>
    Task<bool> UnlinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken = default);

    /// <summary>Asks the backend; gives what is known here when that can't be reached.</summary>
    Task<bool> IsLinkedAsync(IAccountClient accountClient, CancellationToken cancellationToken = default);

    /// <summary>Whether the account is linked, as far as is known here.</summary>
    bool IsLinked { get; }
    void InvalidateLinkedCache() { }
    void MarkLinked() { }
}

public static class NorvekAuthenticatorIds
{
    public const string Apple = "Apple", GooglePlayGames = "GooglePlayGames", GoogleSignIn = "GoogleSignIn", Google = GooglePlayGames,
        EmailPassword = "EmailPassword", EmailCode = "EmailCode", Mock = "Mock", GameCenter = "GameCenter", Email = EmailPassword;
}

/// <summary>What a player shows to sign in. Token, password and code are secrets.</summary>
public class NorvekAuthenticatorInfo
{
    public string? UserId { get; set; }
    public string? Token { get; set; }
    public string? Email { get; set; }
    public string? Password { get; set; }
    public string? VerificationCode { get; set; }
    public NorvekLoginType LoginType { get; set; }

    public static NorvekAuthenticatorInfo FromUserAuthInfo(UserAuthInfo? info, NorvekLoginType loginType) =>
        new() { UserId = info?.UserId, Token = info?.Token, LoginType = loginType };

    public static NorvekAuthenticatorInfo ForEmailPassword(string? email, string? password) =>
        new() { Email = email, Password = password, LoginType = NorvekLoginType.EmailPassword };

    public static NorvekAuthenticatorInfo ForEmailCode(string? email, string? code) =>
        new() { Email = email, VerificationCode = code, LoginType = NorvekLoginType.EmailCode };
}

/// <summary>Tells tools the id of an authenticator without making one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AuthenticatorIdAttribute(string id) : Attribute
{
    public string Id { get; } = id;
}

/// <summary>The device has no name yet by which it could sign in.</summary>
public sealed class MissingDeviceIdException(bool stickyId, string paramName) : ArgumentException(stickyId ? StickyMessage : NonStickyMessage, paramName)
{
    public const string StickyMessage = "Sticky Device Id is missing", NonStickyMessage = "Non-sticky Device Id is missing";
}

/// <summary>Asks the player for the code that he got by e-mail. The application registers one when it offers that.</summary>
public interface IEmailCodeVerifier
{
    /// <summary>The code that the player has typed; empty when he has given up.</summary>
    Task<string> GetVerificationCodeAsync(string email, CancellationToken cancellationToken);
}
