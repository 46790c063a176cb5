using Grpc.Core;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Norvek.Internal;

/// <summary>
/// Tells the backend the device's push token, the address for notifications, as long as a player is signed in. An application that gets such tokens from its
/// platform makes one of these and passes them on. To be used on the main thread.
/// </summary>
public sealed class FcmTokenLifecycle : IDisposable
{
    static readonly TimeSpan SendTimeout = TimeSpan.FromSeconds(30);

    readonly IFcmClient _client;
    readonly INorvekApiEvents _apiEvents;
    readonly MobilePlatform _platform;
    readonly TimeProvider clock;

    // Still to be sent; null when the backend has the last one.
    string? _pendingToken;
    bool _sendRequested, _isAuthenticated, _isSending, _disposed, _serverFcmUnsupported;

    public FcmTokenLifecycle(IFcmClient client, INorvekApiEvents apiEvents, MobilePlatform platform, TimeProvider? clock = null)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(apiEvents);
        (_client, _apiEvents, _platform, this.clock) = (client, apiEvents, platform, clock ?? TimeProvider.System);
        client.OnIsReady += OnClientReady;
        apiEvents.OnAuthenticationCompleted += OnAuthenticationCompleted;
        apiEvents.OnPreLogout += OnPreLogout;
        apiEvents.OnLogout += OnLogout;
    }

    public event Action? StateChanged;

    public string? LastToken { get; private set; }
    public bool HasToken => LastToken != null;
    public bool IsTokenRegistered => HasToken && !_serverFcmUnsupported && _isAuthenticated && _pendingToken == null;

    static LogCategory Log => NorvekLogger.Fcm;

    /// <summary>The device has a token, or another one than before.</summary>
    public void TokenReceived(string? token)
    {
        bool isSent = token == LastToken && _pendingToken == null;
        if (_disposed || string.IsNullOrEmpty(token) || isSent) return;
        LastToken = _pendingToken = token;
        Trace($"FCM registration token received (authenticated={_isAuthenticated}, clientReady={_client.IsReady})");
        StateChanged?.Invoke();
        TrySendPendingToken();
    }

    /// <summary>For the log: all but the token.</summary>
    public string Describe() =>
        $"hasToken={HasToken} authenticated={_isAuthenticated} clientReady={_client.IsReady} " +
        $"pendingSend={_pendingToken != null} sending={_isSending} serverFcmUnsupported={_serverFcmUnsupported}";

    public void Dispose()
    {
        _disposed = true;
        _client.OnIsReady -= OnClientReady;
        _apiEvents.OnAuthenticationCompleted -= OnAuthenticationCompleted;
        _apiEvents.OnPreLogout -= OnPreLogout;
        _apiEvents.OnLogout -= OnLogout;
    }

    void OnClientReady()
    {
        StateChanged?.Invoke();
        TrySendPendingToken();
    }

    /// <summary>Each player needs the device's token anew.</summary>
    void OnAuthenticationCompleted(string userId, bool recovered)
    {
        _isAuthenticated = true;
        _pendingToken = LastToken;
        StateChanged?.Invoke();
        TrySendPendingToken();
    }

    async Task OnPreLogout(CancellationToken cancellationToken)
    {
        bool wasAuthenticated = _isAuthenticated;
        await OnLogout();
        if (_disposed || !wasAuthenticated || _serverFcmUnsupported || !_client.IsReady || !HasToken) return;
        try
        {
            await _client.DeleteToken(cancellationToken);
            Trace("FCM token deleted on server");
        }
        catch (OperationCanceledException) { Log.Info("FCM token delete cancelled during logout"); }
        catch (RpcException exception) when (exception.StatusCode == StatusCode.Unimplemented)
        {
            _serverFcmUnsupported = true;
            Log.Info("FCM token delete returned Unimplemented; server has no FCM service. Disabling FCM RPCs for this process.");
        }
        catch (Exception exception) { Log.Exception(exception, "Failed to delete FCM token on server: " + exception.Message); }
    }

    Task OnLogout()
    {
        _sendRequested = _isAuthenticated = false;
        StateChanged?.Invoke();
        return Task.CompletedTask;
    }

    void TrySendPendingToken()
    {
        if (_disposed || _serverFcmUnsupported || !_isAuthenticated || !_client.IsReady || _pendingToken == null) return;
        _sendRequested = true;
        if (!_isSending) SendLoopAsync().Forget();
    }

    /// <summary>Sends the token, and again if another one, or another player, has come meanwhile. One loop runs at a time.</summary>
    async Task SendLoopAsync()
    {
        _isSending = true;
        try
        {
            while (_sendRequested && !_disposed && !_serverFcmUnsupported && _isAuthenticated && _pendingToken is { } token)
            {
                _sendRequested = false;
                await SendAsync(token);
            }
        }
        finally { _isSending = false; }
    }

    async Task SendAsync(string token)
    {
        using CancellationTokenSource limit = new(SendTimeout, clock);
        try
        {
            await _client.UpdateToken(token, _platform, limit.Token);
            if (_pendingToken == token && !_sendRequested) _pendingToken = null;
            Trace("FCM token updated on server");
            StateChanged?.Invoke();
        }
        catch (OperationCanceledException) { Log.Info($"FCM token update timed out after {SendTimeout.TotalSeconds:0}s; will retry on next trigger"); }
        catch (Exception exception) when (_disposed) { Log.Info("FCM token update failed during shutdown: " + exception.Message); }
        catch (RpcException exception) when (exception.StatusCode == StatusCode.Unimplemented)
        {
            (_pendingToken, _serverFcmUnsupported) = (null, true);
            Log.Info("FCM token update returned Unimplemented; server has no FCM service. Disabling token sync for this process.");
            StateChanged?.Invoke();
        }
        catch (Exception exception) { Log.Exception(exception, "Failed to update FCM token on server: " + exception.Message); }
    }

    /// <summary>Writes a line into the log. For a developer who wants to follow the token it is a warning, which shows in every log.</summary>
    static void Trace(string message)
    {
        if (FcmVerboseLoggingPrefs.Enabled) Log.Warn(message);
        else Log.Info(message);
    }
}
