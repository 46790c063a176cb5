using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.Internal.Authenticators.Email;

/// <summary>
/// Signs in with an e-mail address and a code that was sent there. The application's <see cref="IEmailCodeVerifier"/> asks the player for the code unless it
/// is given already.
/// </summary>
public class EmailCodeNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, LinkCache? linkCache = null)
    : EmailNorvekAuthenticator(settings, identityService, linkCache, "email verification code")
{
    const string NoVerifier = "No IEmailCodeVerifier registered. Register one via QueltoPlimsaServices.Add<IEmailCodeVerifier>(...) " +
        "before initiating the email/code flow, or provide VerificationCode on NorvekAuthenticatorInfo.";

    public override string AuthenticatorId => NorvekAuthenticatorIds.EmailCode;

    public Task RequestAuthenticationCodeAsync(INorvekApiClient client, string email, CancellationToken cancellationToken = default) =>
        client.AuthenticateEmailRequestCodeAsync(Address(email), cancellationToken);

    public Task RequestLinkCodeAsync(IAccountClient accountClient, string email, CancellationToken cancellationToken = default) =>
        accountClient.LinkEmailRequestCodeAsync(Address(email), cancellationToken);

    protected override async Task<Session> SignInAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken)
    {
        string code = await GetCodeAsync(info, () => client.AuthenticateEmailRequestCodeAsync(info.Email!, cancellationToken), cancellationToken);
        return await client.AuthenticateEmailVerifyCodeAsync(info.Email!, code, cancellationToken);
    }

    protected override async Task<LinkResult> TryLinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken)
    {
        if (!Has(info?.Email, "Email")) return LinkResult.Fail;
        if (string.IsNullOrEmpty(info!.VerificationCode) && !QueltoPlimsaServices.TryGet(out IEmailCodeVerifier? _))
        {
            Log.ErrorTag(LogTag, NoVerifier);
            return LinkResult.Fail;
        }
        string code = await GetCodeAsync(info, () => accountClient.LinkEmailRequestCodeAsync(info.Email!, cancellationToken), cancellationToken);
        await accountClient.LinkEmailVerifyCodeAsync(info.Email!, code, cancellationToken);
        return LinkResult.Success;
    }

    /// <summary>A player who gives no code has changed his mind.</summary>
    static async Task<string> GetCodeAsync(NorvekAuthenticatorInfo info, Func<Task> request, CancellationToken cancellationToken)
    {
        if (!string.IsNullOrEmpty(info.VerificationCode)) return info.VerificationCode;
        if (!QueltoPlimsaServices.TryGet(out IEmailCodeVerifier? verifier)) throw new InvalidOperationException(NoVerifier);
        await request();
        string code = await verifier.GetVerificationCodeAsync(info.Email!, cancellationToken);
        return string.IsNullOrEmpty(code) ? throw new OperationCanceledException("Email verification cancelled.") : code;
    }

    string Address(string email) => Has(email, "Email") ? email : throw new ArgumentException("Email must be provided.", nameof(email));
}
