using System.Runtime.CompilerServices;
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using Stub = Norvek.Protobuf.AccountService.AccountServiceClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IAccountClient"/>
public sealed class GrpcAccountClient() : GrpcClient<Stub>(static channel => new(channel)), IAccountClient
{
    public async Task<Account> GetAccountAsync(CancellationToken cancellationToken = default, string? sessionToken = null) =>
        AccountMapper.MapAccount(await Call(
            () => Rpc.GetAccountAsync(new Empty(), UserHeaders(sessionToken), cancellationToken: cancellationToken), AccountFailures.LogError));

    public Task UpdateAccountAsync(string? displayName, string? avatarUrl, CancellationToken cancellationToken = default) => Call(
        () => Rpc.UpdateAccountAsync(new() { DisplayName = displayName, AvatarUrl = avatarUrl }, UserHeaders(), cancellationToken: cancellationToken));

    public async Task<MergeAccountResult> MergeAccountAsync(
        string fromAccountSessionToken, string? overrideToken, CancellationToken cancellationToken = default)
    {
        Require(fromAccountSessionToken, "Session token", nameof(fromAccountSessionToken));
        Wire.MergeAccountResp answer = await Call(() => Rpc.MergeAccountAsync(
            new() { FromAccountSessionToken = fromAccountSessionToken }, UserHeaders(overrideToken), cancellationToken: cancellationToken),
            AccountFailures.LogError);
        return new() { Account = AccountMapper.MapAccount(answer.Account) };
    }

    public async Task<DeleteAccountResult> DeleteAccountAsync(CancellationToken cancellationToken = default)
    {
        await Call(() => Rpc.DeleteAccountAsync(new(), UserHeaders(), cancellationToken: cancellationToken), AccountFailures.LogError);
        return new() { Success = true };
    }

    public async Task LinkAppleAsync(string token, CancellationToken cancellationToken = default)
    {
        Require(token, "Token", nameof(token));
        await Call(() => Rpc.LinkAppleAsync(new() { Token = token }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task LinkGameCenterAsync(AccountGameCenter account, CancellationToken cancellationToken = default)
    {
        if (account == null) throw new ArgumentNullException(nameof(account), "Account can not be null");
        await Call(() => Rpc.LinkGameCenterAsync(
            new() { Account = AccountMapper.MapAccountGameCenter(account) }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task LinkDeviceAsync(string deviceId, CancellationToken cancellationToken = default)
    {
        Require(deviceId, "Device ID", nameof(deviceId));
        await Call(() => Rpc.LinkDeviceAsync(new() { Id = deviceId }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task LinkEmailAsync(string email, string password, CancellationToken cancellationToken = default)
    {
        Require(email, "Email", nameof(email));
        Require(password, "Password", nameof(password));
        await Call(() => Rpc.LinkEmailAsync(new() { Email = email, Password = password }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task LinkFacebookAsync(string token, CancellationToken cancellationToken = default)
    {
        Require(token, "Token", nameof(token));
        await Call(() => Rpc.LinkFacebookAsync(new() { Account = new() { Token = token } }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task LinkGoogleAsync(string token, CancellationToken cancellationToken = default)
    {
        Require(token, "Token", nameof(token));
        await Call(() => Rpc.LinkGoogleAsync(new() { Token = token }, UserHeaders(), cancellationToken: cancellationToken), AccountFailures.LogGoogle);
    }

    public async Task LinkGoogleWithCodeAsync(string code, CancellationToken cancellationToken = default)
    {
        Require(code, "Code", nameof(code));
        await Call(() => Rpc.LinkGoogleWithCodeAsync(new() { Code = code }, UserHeaders(), cancellationToken: cancellationToken), AccountFailures.LogGoogle);
    }

    public async Task LinkEmailRequestCodeAsync(string email, CancellationToken cancellationToken = default)
    {
        Require(email, "Email", nameof(email));
        await Call(() => Rpc.LinkEmailRequestCodeAsync(new() { Email = email }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task LinkEmailVerifyCodeAsync(string email, string code, CancellationToken cancellationToken = default)
    {
        Require(email, "Email", nameof(email));
        Require(code, "Code", nameof(code));
        await Call(() => Rpc.LinkEmailVerifyCodeAsync(new() { Email = email, Code = code }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public Task UnlinkAppleAsync(CancellationToken cancellationToken = default) =>
        Call(() => Rpc.UnlinkAppleAsync(new(), UserHeaders(), cancellationToken: cancellationToken));

    public Task UnlinkGameCenterAsync(CancellationToken cancellationToken = default) =>
        Call(() => Rpc.UnlinkGameCenterAsync(new(), UserHeaders(), cancellationToken: cancellationToken));

    public async Task<UnlinkDeviceResult> UnlinkDeviceAsync(string deviceId, bool force, CancellationToken cancellationToken = default)
    {
        Require(deviceId, "Device ID", nameof(deviceId));
        Wire.UnlinkDeviceV2Resp answer = await Call(
            () => Rpc.UnlinkDeviceV2Async(new() { Id = deviceId, Force = force }, UserHeaders(), cancellationToken: cancellationToken),
            AccountFailures.LogUnlink);
        return new() { Status = AccountMapper.MapUnlinkDeviceStatus(answer.Status) };
    }

    public Task UnlinkEmailAsync(CancellationToken cancellationToken = default) =>
        Call(() => Rpc.UnlinkEmailAsync(new(), UserHeaders(), cancellationToken: cancellationToken));

    public Task UnlinkFacebookAsync(CancellationToken cancellationToken = default) =>
        Call(() => Rpc.UnlinkFacebookAsync(new(), UserHeaders(), cancellationToken: cancellationToken));

    public Task UnlinkGoogleAsync(CancellationToken cancellationToken = default) =>
        Call(() => Rpc.UnlinkGoogleAsync(new(), UserHeaders(), cancellationToken: cancellationToken));

    /// <summary>Logs a failure and passes it on. A cancellation is none.</summary>
    static async Task<TAnswer> Call<TAnswer>(
        Func<AsyncUnaryCall<TAnswer>> call, Action<Exception, string>? log = null, [CallerMemberName] string operation = "")
    {
        try { return await call(); }
        catch (Exception exception) when (!AccountFailures.IsAccountServiceCancellation(exception))
        {
            (log ?? AccountFailures.LogFailure)(exception, operation);
            throw;
        }
    }
}
