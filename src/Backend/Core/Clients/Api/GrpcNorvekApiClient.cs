using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using Quelto.Plimsa.Core.Platform;
using Stub = Norvek.Protobuf.Norvek.NorvekClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="INorvekApiClient"/>
public sealed class GrpcNorvekApiClient() : GrpcClient<Stub>(static channel => new(channel)), INorvekApiClient
{
    static readonly Empty Nothing = new();

    Metadata ServerHeaders => Server.GetServerMetadata().AsGrpcMetadata();

    public async Task<EchoResponse> EchoAsync(CancellationToken cancellationToken = default) =>
        new() { Ips = [.. (await Rpc.EchoAsync(Nothing, cancellationToken: cancellationToken)).Ips] };

    public Task WarmupAsync(CancellationToken cancellationToken = default) => EchoAsync(cancellationToken);

    public async Task<string> GetVersionAsync(CancellationToken cancellationToken = default) =>
        (await Rpc.VersionAsync(Nothing, cancellationToken: cancellationToken)).Value;

    public async Task<ServerTime> GetServerTimeAsync(CancellationToken cancellationToken = default) =>
        new() { EpochSeconds = (await Rpc.ServerTimeAsync(Nothing, cancellationToken: cancellationToken)).EpochSeconds };

    public async Task<Session> SessionRefreshAsync(string refreshToken, CancellationToken cancellationToken = default)
    {
        Require(refreshToken, "Refresh token", nameof(refreshToken));
        return Map(await Rpc.SessionRefreshAsync(new() { Token = refreshToken }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task OnSessionInitAsync(CancellationToken cancellationToken = default, string? sessionToken = null)
    {
        QxParams parameters = await Server.GetQPParamsAsync();
        await Rpc.OnSessionInitAsync(new()
        {
            Platform = PlatformUtils.PlatformString,
            Version = PlatformUtils.Version,
            InstallSource = PlatformUtils.InstallMode.ToString(),
            QxParams = NorvekProtoMapper.MapQxParams(parameters),
        }, UserHeaders(sessionToken), cancellationToken: cancellationToken);
    }

    public async Task<Session> AuthenticateAppleAsync(string token, CancellationToken cancellationToken = default)
    {
        Require(token, "Token", nameof(token));
        return Map(await Rpc.AuthenticateAppleAsync(new() { Account = new() { Token = token } }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task<Session> AuthenticateGameCenterAsync(AccountGameCenter account, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(account);
        return Map(await Rpc.AuthenticateGameCenterAsync(
            new() { Account = AccountMapper.MapAccountGameCenter(account) }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task<Session> AuthenticateDeviceAsync(string deviceId, string? queltoId, CancellationToken cancellationToken = default)
    {
        Require(deviceId, "Device ID", nameof(deviceId));
        return Map(await Rpc.AuthenticateDeviceAsync(
            new() { Account = new() { Id = deviceId }, QueltoId = queltoId ?? "" }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task<Session> AuthenticateEmailAsync(string email, string password, CancellationToken cancellationToken = default)
    {
        Require(email, "Email", nameof(email));
        Require(password, "Password", nameof(password));
        return Map(await Rpc.AuthenticateEmailAsync(
            new() { Account = new() { Email = email, Password = password } }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task<Session> AuthenticateFacebookAsync(string token, CancellationToken cancellationToken = default)
    {
        Require(token, "Token", nameof(token));
        return Map(await Rpc.AuthenticateFacebookAsync(new() { Account = new() { Token = token } }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task<Session> AuthenticateGoogleAsync(string token, CancellationToken cancellationToken = default)
    {
        Require(token, "Token", nameof(token));
        return Map(await Rpc.AuthenticateGoogleAsync(new() { Account = new() { Token = token } }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task<Session> AuthenticateGoogleWithCodeAsync(string code, CancellationToken cancellationToken = default)
    {
        Require(code, "Code", nameof(code));
        return Map(await Rpc.AuthenticateGoogleWithCodeAsync(new() { Code = code }, ServerHeaders, cancellationToken: cancellationToken));
    }

    public async Task AuthenticateEmailRequestCodeAsync(string email, CancellationToken cancellationToken = default)
    {
        Require(email, "Email", nameof(email));
        await Rpc.AuthenticateEmailRequestCodeAsync(new() { Email = email }, ServerHeaders, cancellationToken: cancellationToken);
    }

    public async Task<Session> AuthenticateEmailVerifyCodeAsync(string email, string code, CancellationToken cancellationToken = default)
    {
        Require(email, "Email", nameof(email));
        Require(code, "Code", nameof(code));
        return Map(await Rpc.AuthenticateEmailVerifyCodeAsync(new() { Email = email, Code = code }, ServerHeaders, cancellationToken: cancellationToken));
    }

    static Session Map(Wire.Session source) => new() { Token = source.Token, RefreshToken = source.RefreshToken, UserId = source.UserId };
}
