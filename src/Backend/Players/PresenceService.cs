using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Results;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IPresenceService"/>
public sealed class PresenceService : IPresenceService
{
    const ConfigureAwaitOptions Quietly = ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing;
    const int FallbackDelaySeconds = 20, PingGraceSeconds = 2, MaxDelaySeconds = 60;

    readonly IPresenceClient _client;
    readonly IIdentityService _identityService;
    readonly INorvekApiEvents _apiEvents;
    readonly bool _autoPresenceEnabled;
    readonly TimeProvider clock;
    readonly SemaphoreSlim _sendGate = new(1);

    volatile PresenceSnapshot _snapshot = new(PresenceStatus.Online, null);
    long _nextPingHintSeconds;
    CancellationTokenSource? _heartbeatCts;
    Task _heartbeatLoopTask = Task.CompletedTask;
    bool _isAuthenticated;

    public PresenceService(
        IPresenceClient client, IIdentityService identityService, INorvekApiEvents apiEvents, INorvekSettings settings, TimeProvider? clock = null)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(identityService);
        ArgumentNullException.ThrowIfNull(apiEvents);
        ArgumentNullException.ThrowIfNull(settings);
        (_client, _identityService, _apiEvents) = (client, identityService, apiEvents);
        (_autoPresenceEnabled, this.clock) = (settings.EnableAutoPresence, clock ?? TimeProvider.System);
        if (!_autoPresenceEnabled) return;
        apiEvents.OnAuthenticationCompleted += OnAuthenticationCompleted;
        apiEvents.OnPreLogout += OnPreLogout;
        apiEvents.OnLogout += OnLogout;
    }

    public bool IsReady => _client.IsReady;

    public void Ping(PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null)
    {
        _snapshot = new(status, metadata);
        if (!_autoPresenceEnabled)
        {
            NorvekLogger.Presence.Exception(new InvalidOperationException("Ping() stores presence info for the auto-presence heartbeat, but auto presence " +
                "is disabled in NorvekSettings — nothing will be sent. Enable it or use PingNowAsync()."));
        }
    }

    public Task<Result<PresencePingResult, PresenceError>> PingNowAsync(
        PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null, CancellationToken cancellationToken = default) =>
        SendAsync(_snapshot = new(status, metadata), cancellationToken);

    public void Dispose()
    {
        _apiEvents.OnAuthenticationCompleted -= OnAuthenticationCompleted;
        _apiEvents.OnPreLogout -= OnPreLogout;
        _apiEvents.OnLogout -= OnLogout;
        StopHeartbeat();
    }

    void OnAuthenticationCompleted(string userId, bool recovered)
    {
        _isAuthenticated = true;
        _snapshot = new(PresenceStatus.Online, null);
        Interlocked.Exchange(ref _nextPingHintSeconds, 0);
        StopHeartbeat();
        _heartbeatCts = new();
        _heartbeatLoopTask = RunHeartbeatAsync(_heartbeatLoopTask, _heartbeatCts.Token);
        _heartbeatLoopTask.Forget();
    }

    async Task OnPreLogout(CancellationToken cancellationToken)
    {
        if (!_isAuthenticated) return;
        _isAuthenticated = false;
        StopHeartbeat();
        await _heartbeatLoopTask.ConfigureAwait(Quietly);
        await SendAsync(new(PresenceStatus.Offline, null), cancellationToken);
    }

    Task OnLogout()
    {
        _isAuthenticated = false;
        StopHeartbeat();
        return Task.CompletedTask;
    }

    void StopHeartbeat()
    {
        _heartbeatCts?.Cancel();
        _heartbeatCts?.Dispose();
        _heartbeatCts = null;
    }

    /// <summary>Repeats the player's status until he logs out, as often as the backend wants it. The loop of the sign-in before ends first.</summary>
    async Task RunHeartbeatAsync(Task previous, CancellationToken token)
    {
        await previous.ConfigureAwait(Quietly);
        while (!token.IsCancellationRequested)
        {
            await SendAsync(_snapshot, token);
            await Task.Delay(NextDelay(Interlocked.Read(ref _nextPingHintSeconds)), clock, token).ConfigureAwait(Quietly);
        }
    }

    /// <summary>A little before the backend expects the next call.</summary>
    internal static TimeSpan NextDelay(long hintSeconds) => TimeSpan.FromSeconds(
        hintSeconds < 1 ? FallbackDelaySeconds : Math.Clamp(hintSeconds - PingGraceSeconds, 1, MaxDelaySeconds));

    /// <summary>Tells the backend, one call after the other.</summary>
    async Task<Result<PresencePingResult, PresenceError>> SendAsync(PresenceSnapshot snapshot, CancellationToken token)
    {
        try { await _sendGate.WaitAsync(token); }
        catch (OperationCanceledException exception) { return new Error<PresenceError>(PresenceError.Cancelled, exception); }
        try
        {
            if (!_client.IsReady)
            {
                return new Error<PresenceError>(
                    PresenceError.NotReady, "IPresenceClient is not initialized. Call NorvekPackage.InitializeServerAsync() first.");
            }
            PresencePingResult answer = await _client.PresencePingAsync(snapshot.Status, snapshot.Metadata, _identityService.GetInstallationId(), token);
            Interlocked.Exchange(ref _nextPingHintSeconds, answer.NextPingInSeconds);
            return answer;
        }
        catch (Exception exception) when (token.IsCancellationRequested) { return new Error<PresenceError>(PresenceError.Cancelled, exception); }
        catch (Exception exception)
        {
            NorvekLogger.Presence.Warn("Presence ping failed (best effort): " + exception.Message);
            return new Error<PresenceError>(PresenceError.RequestFailed, exception);
        }
        finally { _sendGate.Release(); }
    }

    /// <summary>What the heartbeat tells: a copy, so that later changes of the caller's own list don't count.</summary>
    sealed class PresenceSnapshot(PresenceStatus status, IReadOnlyDictionary<string, string>? metadata)
    {
        public PresenceStatus Status => status;
        public IReadOnlyDictionary<string, string>? Metadata { get; } = metadata?.ToDictionary();
    }
}
