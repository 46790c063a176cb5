namespace Quelto.Norvek;

/// <summary>Signs players in, and asks the backend how it is. Echo, version and time need no session.</summary>
public interface INorvekApiClient : INorvekClient, IInitializable
{
    Task<EchoResponse> EchoAsync(CancellationToken cancellationToken = default);

    /// <summary>Opens the connection, so that the next call needn't.</summary>
    Task WarmupAsync(CancellationToken cancellationToken = default);
    Task<string> GetVersionAsync(CancellationToken cancellationToken = default);
    Task<ServerTime> GetServerTimeAsync(CancellationToken cancellationToken = default);
    Task<Session> SessionRefreshAsync(string refreshToken, CancellationToken cancellationToken = default);

    /// <summary>Tells the backend that a session begins, on what device and with which version.</summary>
    /// <param name="sessionToken">Of another account than the one that is signed in.</param>
    Task OnSessionInitAsync(CancellationToken cancellationToken = default, string? sessionToken = null);
    Task<Session> AuthenticateAppleAsync(string token, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateGameCenterAsync(AccountGameCenter account, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateDeviceAsync(string deviceId, string? queltoId, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateEmailAsync(string email, string password, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateFacebookAsync(string token, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateGoogleAsync(string token, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateGoogleWithCodeAsync(string code, CancellationToken cancellationToken = default);
    Task AuthenticateEmailRequestCodeAsync(string email, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateEmailVerifyCodeAsync(string email, string code, CancellationToken cancellationToken = default);
}
