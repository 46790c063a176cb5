using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <summary>What the modules of all live events have in common: whether they start, and what they do whenever somebody has signed in.</summary>
/// <param name="getLog">Where the module writes.</param>
/// <param name="signInText">What the log says before the user's id.</param>
/// <param name="missingText">Why there may be no service.</param>
/// <param name="run">Finds out for a user where the event is on, and synchronises what he has there.</param>
/// <param name="report">Tells the backend what the player has done on this device; null when it knows all.</param>
sealed class FeatureModule<TService>(
    Func<LogCategory> getLog, string signInText, string missingText, Func<TService, string, CancellationToken, Task> run,
    Func<TService, CancellationToken, Task>? report = null) where TService : class
{
    readonly InFlightTaskGuard _inFlightInitAfterAuth = new();
    bool _postAuthenticationSubscribed;

    // The user for whom the last run was begun, and what stops it when somebody else signs in.
    string? _userId;
    CancellationTokenSource _end = new();

    LogCategory Log => getLog();

    /// <summary>The settings to start with; null when the module runs already or is switched off.</summary>
    /// <param name="menuPath">Where the settings are made, for the error when there are none.</param>
    /// <param name="displayName">What that error calls them.</param>
    public TSettings? Begin<TSettings>(string menuPath, string displayName) where TSettings : FeatureSettingsAsset<TSettings>
    {
        if (QueltoPlimsaServices.IsRegistered<TService>())
        {
            Log.Info("Module already initialized, skipping");
            return null;
        }
        TSettings? settings = SettingsAsset<TSettings>.Load();
        SettingsLoadGuard.ThrowIfNull(settings, typeof(TSettings), menuPath, displayName);
        if (settings.Enabled) return settings;
        Log.Info("Module disabled via settings, skipping initialization");
        return null;
    }

    /// <summary>Everything is registered: from now on the module follows the sign-ins.</summary>
    public void Complete(IFeatureSettings settings)
    {
        if (settings.AutoInitializeOnAuth)
        {
            _postAuthenticationSubscribed = SignIns.Follow(OnPostAuthenticationCompleted, OnPreLogout);
            if (!_postAuthenticationSubscribed)
                Log.Warn("Auto Initialize On Auth is enabled but INorvekApiService is not registered; skipping post-authentication subscription.");
        }
        Log.Info("Module registered");
    }

    /// <summary>Follows the sign-ins no longer, and stops a run that goes on. It is the first thing at the module's end.</summary>
    public void Leave()
    {
        if (_postAuthenticationSubscribed) SignIns.Leave(OnPostAuthenticationCompleted, OnPreLogout);
        _postAuthenticationSubscribed = false;
        EndRun(null);
    }

    /// <summary>Runs for a user who has signed in. A run for him that still goes on is joined, and one for somebody else is stopped.</summary>
    public Task InitializeAfterAuthenticationAsync(string userId, CancellationToken cancellationToken)
    {
        if (_userId != userId) EndRun(userId);
        CancellationToken end = _end.Token;
        return _inFlightInitAfterAuth.RunOrJoin(async () =>
        {
            await SignIns.TimeKnown;
            if (!QueltoPlimsaServices.TryGet(out TService? service))
            {
                Log.Warn("InitializeAfterAuthenticationAsync skipped: " + missingText);
                return;
            }
            using CancellationTokenSource either = CancellationTokenSource.CreateLinkedTokenSource(end, cancellationToken);
            await run(service, userId, either.Token);
        });
    }

    Task OnPostAuthenticationCompleted(string userId, bool recovered)
    {
        Log.Info(signInText + userId);
        // A run that takes too long is stopped by the next sign-in, as if it were somebody else's.
        return SignIns.WaitAsync(InitializeAfterAuthenticationAsync(userId, default), Log, "Post-auth sync failed: {0}", () => _userId = null);
    }

    /// <summary>Reports before it is too late: what only this device knows goes with the player's files.</summary>
    async Task OnPreLogout(CancellationToken cancellationToken)
    {
        if (report == null || !QueltoPlimsaServices.TryGet(out TService? service)) return;
        try { await report(service, cancellationToken); }
        catch (Exception exception) { Log.Warn("The last report before the logout failed: " + exception.Message); }
    }

    void EndRun(string? nextUserId)
    {
        _end.Cancel();
        _inFlightInitAfterAuth.Reset();
        (_userId, _end) = (nextUserId, new());
    }
}
