/*
 * Signs the device in without asking the player, in one loop at a time that is kept in
 * _authLoopTask. StartAuthentificationForDevice first waits for what AbandonAuthLoop left behind,
 * then joins a running loop or starts a new one. The core waits for the device id, loops over the
 * ways to get a session, and hands the session to TakeOverAsync. After a failed round
 * OnAttemptFailed either waits for the next one or throws AuthRetriesExhaustedException, which
 * ends the loop.
 */
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Internal;

// The silent sign-in of each start: the last session goes on, else the device signs in by its own id. It is tried again while that may help.
public sealed partial class NorvekAuthenticationHandler
{
    CancellationTokenSource? _authLoopCts;
    Task? _authLoopTask;

    // What a logout or a reset has left running. The next sign-in waits for it.
    Task? _orphanedAuthTask;
    long _authStartedAt;

    /// <inheritdoc cref="INorvekApiService.SignInInstead"/>
    public Func<CancellationToken, Task<Session?>>? SignInInstead { get; set; }

    /// <summary>How long the device's id may take to become readable.</summary>
    public int StickyIdReadyTimeoutMs { get; set; } = 10000;

    public async Task StartAuthentificationForDevice(CancellationToken cancellationToken = default)
    {
        NorvekAutoAuthSuppress.SetSuppressed(false);
        await DrainOrphanedAuthLoopAsync();
        if (_authLoopTask is { IsCompleted: false } running)
        {
            Log.Debug("Device authentication already in progress, awaiting existing loop.");
            // The token of a second caller ends only its own wait. The loop goes on under the
            // token of the caller who started it.
            await running.WaitAsync(cancellationToken);
            return;
        }
        // The task is stored before it is awaited, so that a call that comes meanwhile finds it
        // and joins.
        await (_authLoopTask = StartAuthentificationCoreAsync(cancellationToken));
    }

    async Task DrainOrphanedAuthLoopAsync()
    {
        // Taking the task and clearing the field is one step, so two callers can't both take the
        // same orphan. However the orphan ends, its exception stops here and doesn't spoil the new
        // sign-in.
        if (Interlocked.Exchange(ref _orphanedAuthTask, null) is not { } orphan) return;
        try { await orphan; }
        catch (Exception exception) when (GrpcCallCancellation.IsCancellation(exception)) { }
        catch (Exception exception) { Log.Warn($"Orphaned auth loop ended with {exception.GetType().Name}: {exception.Message}"); }
    }

    void AbandonAuthLoop()
    {
        _authLoopCts?.Cancel();
        // A loop that still runs is joined to an earlier orphan, so two resets in a row lose
        // neither task.
        if (_authLoopTask is { IsCompleted: false } running)
            _orphanedAuthTask = _orphanedAuthTask == null ? running : Task.WhenAll(_orphanedAuthTask, running);
        (_authLoopCts, _authLoopTask) = (null, null);
    }

    async Task StartAuthentificationCoreAsync(CancellationToken cancellationToken)
    {
        // Read before the first await: TakeOverAsync has to get the era in which the sign-in
        // began, not the one in which it ended.
        int era = _era;
        using CancellationTokenSource run = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        _authLoopCts = run;
        try
        {
            await EnsureStickyIdReadyAsync(run.Token);
            // Either token alone is enough to make this a later launch; a missing one counts as
            // empty when the two are joined.
            bool isFirstLaunch = string.IsNullOrWhiteSpace(_keychainService.GetString(TokenKey) + _keychainService.GetString(RefreshTokenKey));
            _legacyMigration.NoteLaunch(!isFirstLaunch);
            _authStartedAt = Clock.GetTimestamp();
            NorvekLoginType loginType = PlatformLoginType;
            _trackerRegistry.NotifyAuthStarted(loginType, isFirstLaunch);
            (Session session, bool recovered) = await RunAuthenticationLoopAsync(loginType, isFirstLaunch, run.Token);
            // A session that arrives after the cancellation must not be taken over.
            run.Token.ThrowIfCancellationRequested();
            await TakeOverAsync(session, recovered, era, run.Token);
        }
        finally
        {
            // After AbandonAuthLoop a newer run may have put its own source here, which must stay.
            if (_authLoopCts == run) _authLoopCts = null;
        }
    }

    async Task EnsureStickyIdReadyAsync(CancellationToken token)
    {
        if (!_settings.UseStickyId || _identityService.IsStickyIdReady()) return;
        // Rounds up to whole seconds, and to one at least: 10000 ms gives 10, 10001 gives 11, 0
        // gives 1.
        int seconds = Math.Max(1, (StickyIdReadyTimeoutMs + 999) / 1000);
        Log.Warn($"Sticky id store not readable yet; waiting up to {seconds} s before device authentication.");
        // A cancellation that the caller didn't ask for means that the time ran out, and becomes
        // StickyIdStoreNotReadyException. The caller's own cancellation passes through unchanged.
        try { await _identityService.GetStickyIdAsync(seconds, token); }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
            Log.Error($"Sticky id store still not readable after {seconds} s; device authentication aborted for this launch. " +
                "No id is minted while the store cannot be read.");
            throw new StickyIdStoreNotReadyException("Sticky id store not readable; device authentication aborted. Retry on the next launch.");
        }
    }

    /// <summary>
    /// Each round tries the stored session, then SignInInstead, then the device id, and the first
    /// session found ends the loop. A cancellation leaves at once; other failures count as a failed
    /// round. IsRecovered is true for a stored session, or for a device sign-in that leads back to
    /// an older account.
    /// </summary>
    async Task<(Session Session, bool IsRecovered)> RunAuthenticationLoopAsync(NorvekLoginType loginType, bool isFirstLaunch, CancellationToken token)
    {
        INorvekAuthenticator authenticator = GetAuthenticator(loginType) ?? throw new InvalidOperationException(
            $"Authenticator for {loginType} is not available (the device id store may not be readable, or a required platform/settings dependency is missing).");
        BackOff backOff = NewBackOff();
        while (true)
        {
            token.ThrowIfCancellationRequested();
            try
            {
                if (await TryRefreshStoredSessionAsync(token) is { } stored) return (stored, true);
                if (SignInInstead != null && await SignInInstead(token) is { } other) return (other, false);
                // Whoever has had a session here, and is known by an older id of the device, is led back to that account.
                bool leadsBack = _legacyMigration.IsPending && !isFirstLaunch;
                return (await authenticator.AuthenticateAsyncWithDeviceId(GetApiClient(), token), leadsBack);
            }
            catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
            {
                await OnAttemptFailed(loginType, exception, backOff, token);
            }
        }
    }

    BackOff NewBackOff() => new(_settings.MaxAuthRetries, _settings.AuthRetryBaseDelayMs, _settings.AuthRetryMaxDelayMs, Clock);

    /// <summary>Ends when the next try may begin; throws when there is none.</summary>
    async Task OnAttemptFailed(NorvekLoginType loginType, Exception failure, BackOff backOff, CancellationToken token)
    {
        string code = AuthNetworkFailureClassifier.NormalizeErrorCode(failure), summary = AuthNetworkFailureClassifier.Summarize(failure);
        // The two differ: isTransient also looks into aggregates and for the handler's own error,
        // but only shapes the log. isOutage goes into the exception and later chooses the result.
        // Neither decides about another try; that is up to backOff alone.
        bool isOutage = AuthNetworkFailureClassifier.IsLikelyTransientNetworkFailure(failure), isTransient = IsTransient(failure);
        // Taken before TryDelay is called, so the first failure, with no retry counted yet, is
        // attempt 1.
        int attempt = backOff.RetryCount + 1;
        _trackerRegistry.NotifyAuthFailed(loginType, code, failure.Message, backOff.RetryCount);
        TellOfFailure(failure);
        if (attempt == 1) SetInitFinished();
        if (!backOff.TryDelay(out Task? delay, out int delayMs, token))
        {
            if (attempt > 1) Log.Warn($"Maximum auth retry attempts ({backOff.MaxRetries}) reached, giving up");
            if (isTransient) Log.Warn($"Device authentication failed after {attempt} attempt(s) (transient network failure): {summary}");
            else Log.Exception(failure, $"Device authentication failed after {attempt} attempt(s) (max retries: {backOff.MaxRetries})");
            AuthRetriesExhaustedException exhausted = new(backOff.MaxRetries, isOutage, code, summary);
            // After the last try the receivers are called a second time, now with the message that
            // the retries are used up.
            TellOfFailure(exhausted);
            throw exhausted;
        }
        Log.Warn($"Auth attempt {attempt} failed ({code}, {(isTransient ? "transient" : "non-transient")}): {summary}");
        Log.Info($"Retrying auth (backoff retry {backOff.RetryCount}/{backOff.MaxRetries}) after {delayMs}ms back-off");
        await ConnectivityAwaiter.WaitForRetryAsync(_connectivityService, delay!, _settings.AuthRetryMaxDelayMs, "Auth", Log, token, Clock);
    }

    void TellOfFailure(Exception failure) => TellEach(OnAuthenticationFailed, receiver => receiver(failure.Message), nameof(OnAuthenticationFailed));

    /// <summary>The HTTP handler may also fail while it cleans up after a lost connection.</summary>
    static bool IsTransient(Exception? failure)
    {
        if (AuthNetworkFailureClassifier.IsLikelyTransientNetworkFailure(failure)) return true;
        // InnerException follows only the first part of an aggregate, so the parts are searched
        // one by one.
        if (failure is AggregateException { InnerExceptions: var parts } && parts.Any(IsTransient)) return true;
        for (; failure != null; failure = failure.InnerException)
            if (failure is InvalidOperationException && failure.Message.Contains("Handle is not initialized", StringComparison.Ordinal)) return true;
        return false;
    }
}
