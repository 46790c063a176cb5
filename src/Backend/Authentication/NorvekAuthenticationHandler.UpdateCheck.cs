using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Internal;

// May this version play? Asked after the sign-in; the last answer counts for a while, and whenever the backend can't be asked.
public sealed partial class NorvekAuthenticationHandler
{
    /// <summary>Runs between a sign-in and its announcement. Null lets the player through.</summary>
    Func<CancellationToken, Task<NorvekInitEventArgs?>>? _postAuthGate;

    // The player is signed in, but his version may not play.
    bool _isHeldBack;

    async Task<NorvekInitEventArgs?> RunUpdateCheckAsync(IUpdateCheckResolver resolver, CancellationToken token)
    {
        if (!_server.HasClient<IUpdateCheckClient>())
        {
            Log.Warn("UpdateCheckResolver registered but no IUpdateCheckClient is available; skipping update check.");
            return null;
        }
        if (PlatformUtils.Platform == AppPlatform.Other)
        {
            Log.Info($"Update check skipped: platform '{PlatformUtils.Platform}' is not supported.");
            return null;
        }
        MobilePlatform platform = MobilePlatformExtensions.FromRuntimePlatform(PlatformUtils.Platform);
        string version = PlatformUtils.Version;
        UpdateCheckResponse answer;
        try { answer = await _server.GetClient<IUpdateCheckClient>().UpdateCheck(platform, version, token); }
        catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Exception(exception, "Update check call failed; falling back to cache if available.");
            if (!_settings.UpdateCheckOncePerVersion || UpdateCheckCache.Read(version) is not { } known) return null;
            Log.Info(FormattableString.Invariant(
                $"Replaying cached update check (age {known.AgeMinutes(Clock):F1} min, action={known.Action}) after RPC failure."));
            return await ConsumeCachedUpdateCheckAsync(resolver, known, token);
        }
        if (answer.Action == UpdateCheckAction.None)
        {
            UpdateCheckCache.Clear();
            return null;
        }
        if (_settings.UpdateCheckOncePerVersion)
            UpdateCheckCache.Write(version, answer, _settings.UpdateCheckCacheTtlMinutes, Clock.GetUtcNow().UtcDateTime);
        return await DecideAsync(resolver, answer, "Update check resolver threw; proceeding to auth.", "", token);
    }

    Task<NorvekInitEventArgs?> ConsumeCachedUpdateCheckAsync(IUpdateCheckResolver resolver, UpdateCheckCacheEntry known, CancellationToken token) => DecideAsync(
        resolver, new() { UpdateUrl = known.UpdateUrl, Action = known.Action }, "Update check resolver threw on cached response; treating as Proceed.", "cached ",
        token);

    /// <summary>Any answer of this version counts when the backend can't be reached, however old it is.</summary>
    async Task<NorvekInitEventArgs?> ReplayUnreachableAsync(IUpdateCheckResolver? resolver, UpdateCheckCacheEntry? known)
    {
        if (resolver == null || known == null) return null;
        Log.Info(FormattableString.Invariant(
            $"Server unreachable; falling back to cached update check (age {known.AgeMinutes(Clock):F1} min, action={known.Action})."));
        return await ConsumeCachedUpdateCheckAsync(resolver, known, default);
    }

    /// <summary>The game decides, but not over an update that the backend forces.</summary>
    async Task<NorvekInitEventArgs?> DecideAsync(
        IUpdateCheckResolver resolver, UpdateCheckResponse answer, string failure, string source, CancellationToken token)
    {
        UpdateCheckResolution resolution = UpdateCheckResolution.Proceed;
        try { resolution = await resolver.Resolve(answer, token); }
        catch (Exception exception) when (exception is not OperationCanceledException) { Log.Exception(exception, failure); }
        bool isForced = answer.Action == UpdateCheckAction.Force;
        if (resolution == UpdateCheckResolution.Proceed)
        {
            if (!isForced) return null;
            Log.Warn($"Update check resolver returned Proceed for {source}Force action; forcing Block.");
        }
        string message = isForced ? "Forced update required by server" : "Update required (resolver returned Block)";
        if (!string.IsNullOrEmpty(answer.UpdateUrl)) message += ". Update URL: " + answer.UpdateUrl;
        return new(NorvekInitResult.UpdateRequired, _settings.Environment, UserId, message, answer.UpdateUrl);
    }

    async Task RunPostAuthGateAsync(CancellationToken token)
    {
        _isHeldBack = false;
        if (_postAuthGate == null) return;
        NorvekInitEventArgs? blocked = null;
        try { blocked = await _postAuthGate(token); }
        catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Exception(exception, "Post-auth gate threw; treating as Proceed");
        }
        _isHeldBack = blocked != null;
        if (blocked != null) throw new AuthBlockedException(blocked);
    }
}
