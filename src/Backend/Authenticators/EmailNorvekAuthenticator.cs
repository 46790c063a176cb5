using Grpc.Core;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal.Authenticators.Email;

/// <summary>Signs in with an e-mail address. An account has one, however it was linked.</summary>
/// <param name="way">What the player shows, for errors.</param>
public abstract class EmailNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, LinkCache? linkCache, string way)
    : DeviceNorvekAuthenticator(settings, identityService, linkCache)
{
    protected override string Title => "email";
    protected override AuthIdentityGroup Group => AuthIdentityGroup.Email;

    /// <summary>Signs in. When the player gives up, that is an <see cref="OperationCanceledException"/>, also if the call to the backend notices it.</summary>
    public override async Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default)
    {
        Need(info.Email, "Email");
        try { return await SignInAsync(client, info, cancellationToken); }
        catch (RpcException cancelled) when (cancelled.StatusCode == StatusCode.Cancelled)
        {
            throw new OperationCanceledException("Email authentication cancelled.", cancelled, cancellationToken);
        }
    }

    /// <summary>Takes the account's only address off it, whichever is named. When none is named, it stays.</summary>
    public override Task<bool> UnlinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken = default) =>
        Has(info?.Email, "Email") ? base.UnlinkAsync(accountClient, info, cancellationToken) : Task.FromResult(false);

    protected abstract Task<Session> SignInAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken);

    protected override Task UnlinkAsync(IAccountClient accountClient, CancellationToken cancellationToken) => accountClient.UnlinkEmailAsync(cancellationToken);

    /// <summary>Gives the value, or throws when it is missing.</summary>
    protected string Need(string? value, string what)
    {
        if (!string.IsNullOrEmpty(value)) return value;
        Log.ErrorTag(LogTag, $"{what} is not set. Set the {what} property before calling AuthenticateAsync.");
        throw new InvalidOperationException($"{what} must be set before authenticating with {way}.");
    }

    protected bool Has(string? value, string what)
    {
        if (string.IsNullOrEmpty(value)) Log.ErrorTag(LogTag, what + " is null or empty.");
        return !string.IsNullOrEmpty(value);
    }
}

/// <summary>Signs in with an e-mail address and the player's password.</summary>
public sealed class EmailPasswordNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, LinkCache? linkCache = null)
    : EmailNorvekAuthenticator(settings, identityService, linkCache, "email and password")
{
    public override string AuthenticatorId => NorvekAuthenticatorIds.EmailPassword;

    protected override Task<Session> SignInAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken) =>
        client.AuthenticateEmailAsync(info.Email!, Need(info.Password, "Password"), cancellationToken);

    protected override async Task<LinkResult> TryLinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken)
    {
        if (!Has(info?.Email, "Email") || !Has(info!.Password, "Password")) return LinkResult.Fail;
        await accountClient.LinkEmailAsync(info.Email!, info.Password!, cancellationToken);
        return LinkResult.Success;
    }
}
