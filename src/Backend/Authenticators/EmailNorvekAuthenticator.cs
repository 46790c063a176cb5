using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal.Authenticators.Email;

/// <summary>Signs in with an e-mail address. An account has one, however it was linked.</summary>
public abstract class EmailNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, LinkCache? linkCache)
    : DeviceNorvekAuthenticator(settings, identityService, linkCache)
{
    protected override AuthIdentityGroup Group => AuthIdentityGroup.Email;

    protected override Task UnlinkAsync(IAccountClient accountClient, CancellationToken cancellationToken) => accountClient.UnlinkEmailAsync(cancellationToken);

    /// <summary>What is missing comes back as an error with this text.</summary>
    protected string Need(string? value, string what) => !string.IsNullOrEmpty(value)
        ? value
        : throw new InvalidOperationException($"{what} must be set before authenticating with {AuthenticatorId}.");

    protected bool Has(string? value, string what)
    {
        if (string.IsNullOrEmpty(value)) Log.ErrorTag(LogTag, what + " is null or empty.");
        return !string.IsNullOrEmpty(value);
    }
}

/// <summary>The player knows a password.</summary>
public sealed class EmailPasswordNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, LinkCache? linkCache = null)
    : EmailNorvekAuthenticator(settings, identityService, linkCache)
{
    public override string AuthenticatorId => NorvekAuthenticatorIds.EmailPassword;

    public override async Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default) =>
        await client.AuthenticateEmailAsync(Need(info.Email, "Email"), Need(info.Password, "Password"), cancellationToken);

    protected override async Task<LinkResult> TryLinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken)
    {
        if (!Has(info?.Email, "Email") || !Has(info!.Password, "Password")) return LinkResult.Fail;
        await accountClient.LinkEmailAsync(info.Email!, info.Password!, cancellationToken);
        return LinkResult.Success;
    }
}
