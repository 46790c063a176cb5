/*
 * Takes initialization through its steps: a cached answer of the update check, the opening of the
 * server, then the sign-in, with the update check set as the gate behind it. A step may end the
 * run early with its own result, and SignInAsync turns the exceptions of the sign-in into results.
 * The era given by the caller is compared after the waits, so that a run overtaken by a logout
 * leaves newer state alone. If the server can't be opened or the retries run out,
 * ReplayUnreachableAsync is asked before a plain failure is reported.
 */
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Internal;

// The road to a session: may this version play, is the network there, the server, the sign-in. Every end of it is a result, not an exception.
public sealed partial class NorvekAuthenticationHandler
{
    const int WarmupTimeoutMs = 5000, KeychainTimeoutSeconds = 10;

    async Task<NorvekInitEventArgs> InitializeInternalAsync(int era, CancellationToken token)
    {
        IUpdateCheckResolver? resolver = UpdateCheckResolverProvider.Get(_settings);
        // Stays null without a resolver or with the once-per-version setting off. An entry that is
        // no longer fresh is kept, for the replay when the backend can't be reached.
        UpdateCheckCacheEntry? known = resolver != null && _settings.UpdateCheckOncePerVersion ? UpdateCheckCache.Read(PlatformUtils.Version) : null;
        if (known?.IsFresh(_settings.UpdateCheckCacheTtlMinutes, Clock) == true)
        {
            Log.Info($"Update check cache hit (fresh) for version '{known.Version}', action={known.Action}; replaying through resolver before gRPC / auth.");
            if (await ConsumeCachedUpdateCheckAsync(resolver!, known, default) is { } blocked) return blocked;
            // That answer lets the player through: the backend needn't be asked.
            (known, resolver) = (null, null);
        }
        try { await OpenServerAsync(token); }
        catch (Exception exception)
        {
            // Read once, before the replay is awaited, so that the log and the result agree even
            // if the token is cancelled in between.
            bool wasCancelled = token.IsCancellationRequested;
            if (wasCancelled) Log.Info("Initialization cancelled before device auth: " + exception.GetType().Name);
            else Log.Exception(exception, "Failed to initialize Norvek server");
            return await ReplayUnreachableAsync(resolver, known) ?? (wasCancelled
                ? Outcome(NorvekInitResult.Cancelled)
                : Outcome(NorvekInitResult.ConnectionFailed, exception.Message, AuthNetworkFailureClassifier.NormalizeErrorCode(exception)));
        }
        // The era moved on while the server was opened, so this run must not set its gate.
        if (era != _era) return Outcome(NorvekInitResult.Cancelled);
        // The resolver is also null after a fresh cached answer, and then no check follows the
        // sign-in.
        _postAuthGate = resolver == null ? null : gateToken => RunUpdateCheckAsync(resolver, gateToken);
        try { return await SignInAsync(resolver, known, token); }
        finally
        {
            // After a logout the next sign-in has put its own there.
            if (era == _era) _postAuthGate = null;
        }
    }

    async Task OpenServerAsync(CancellationToken token)
    {
        // Without a connectivity service there is no wait. What the wait returns isn't looked at:
        // the channel is opened next, connected or not.
        if (_connectivityService is { CurrentState: not NetworkState.Connected and var state })
        {
            Log.Info($"Initialization: connectivity reports {state}; " +
                $"waiting up to {_settings.AuthRetryMaxDelayMs}ms for Connected before opening the gRPC channel.");
            await ConnectivityAwaiter.WaitForConnectedAsync(_connectivityService, _settings.AuthRetryMaxDelayMs, token, Clock);
        }
        // Both run side by side, and a failure of either ends the opening, unlike one of the
        // warmup below.
        await Task.WhenAll(
            _keychainService.WaitForReady(KeychainTimeoutSeconds, token),
            _server.IsInitialized ? Task.CompletedTask : _server.InitializeAsync(_settings.EnvironmentDefinition));

        using CancellationTokenSource timeout = new(TimeSpan.FromMilliseconds(WarmupTimeoutMs), Clock);
        using CancellationTokenSource limit = CancellationTokenSource.CreateLinkedTokenSource(token, timeout.Token);
        // The limit ends with the caller's token or after the warmup time, whichever comes first.
        // Only the caller's cancellation leaves this method; a timeout or an error is just logged.
        try { await GetApiClient().WarmupAsync(limit.Token); }
        catch (Exception exception) when (!token.IsCancellationRequested)
        {
            Log.Warn($"Warmup probe {(timeout.IsCancellationRequested ? $"timed out after {WarmupTimeoutMs}ms" : "failed")} " +
                $"({AuthNetworkFailureClassifier.Summarize(exception)}); continuing to device auth, which retries on its own.");
        }
    }

    async Task<NorvekInitEventArgs> SignInAsync(IUpdateCheckResolver? resolver, UpdateCheckCacheEntry? known, CancellationToken token)
    {
        try
        {
            // The player is still signed in and only the gate held him back, so the gate alone is
            // run again. A pending migration rules this out, and the device sign-in is run in
            // full.
            if (_isHeldBack && IsAuthenticated && !_legacyMigration.IsPending)
            {
                Log.Info("Resuming initialization after a prior post-auth gate block; skipping device auth.");
                int era = _era;
                await RunPostAuthGateAsync(token);
                // A logout may fall into the wait for the gate, so the era is checked before
                // anybody is notified.
                ThrowIfOver(era);
                await NotifyPostAuthenticationAsync(_lastAuthRecovered, era);
            }
            else await StartAuthentificationForDevice(token);
            return new(NorvekInitResult.Success, _settings.Environment, UserId);
        }
        catch (AuthBlockedException blocked)
        {
            Log.Info("Initialization blocked by post-auth gate: " + blocked.Result.Result);
            return blocked.Result;
        }
        catch (Exception exception) when (GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Info("Initialization cancelled");
            return Outcome(NorvekInitResult.Cancelled);
        }
        catch (StickyIdStoreNotReadyException exception)
        {
            Log.Warn("Device authentication skipped this launch: " + exception.Message);
            // An unreadable store is reported as a connection failure with the timeout code, and
            // no cached entry is replayed for it.
            return Outcome(NorvekInitResult.ConnectionFailed, exception.Message, AuthNetworkFailureClassifier.ConnectionTimeoutErrorCode);
        }
        catch (AuthRetriesExhaustedException exception)
        {
            Log.Info($"Authentication failed: {exception.Message} Last error: {exception.ErrorCode}. {exception.FailureSummary}");
            // A replayed answer goes first. Otherwise the last try decides: an RpcException with
            // Unavailable, and no word of dns or timeout in its message, gives ConnectionFailed
            // with the code NetworkUnavailable.
            return await ReplayUnreachableAsync(resolver, known) ?? Outcome(
                exception.IsTransientNetworkFailure ? NorvekInitResult.ConnectionFailed : NorvekInitResult.AuthenticationFailed,
                exception.Message, exception.ErrorCode);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Authentication failed");
            return Outcome(NorvekInitResult.AuthenticationFailed, exception.Message);
        }
    }

    NorvekInitEventArgs Outcome(NorvekInitResult result, string? message = null, string? code = null) =>
        new(result, _settings.Environment, ErrorMessage: message, ErrorCode: code);
}
