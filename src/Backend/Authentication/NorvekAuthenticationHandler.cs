using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Internal;

/// <summary>Brings the player's session into being, keeps it over restarts and ends it. For the main thread.</summary>
public sealed partial class NorvekAuthenticationHandler : ISessionProvider
{
    readonly INorvekServer _server;
    readonly INorvekSettings _settings;
    readonly IIdentityService _identityService;
    readonly IKeychainService _keychainService;
    readonly NorvekTrackerRegistry _trackerRegistry;
    readonly IConnectivityService? _connectivityService;
    readonly List<INorvekAuthenticator>? _customAuthenticators;

    Task<NorvekInitEventArgs>? _initializeTask;

    // Rises with each logout and reset: work that began before it has nothing to say any more.
    int _era;

    public NorvekAuthenticationHandler(
        INorvekServer server, INorvekSettings settings, IIdentityService identityService, IKeychainService keychainService,
        NorvekTrackerRegistry trackerRegistry, IConnectivityService? connectivityService = null, IEnumerable<INorvekAuthenticator>? customAuthenticators = null)
    {
        ArgumentNullException.ThrowIfNull(server);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(identityService);
        ArgumentNullException.ThrowIfNull(keychainService);
        ArgumentNullException.ThrowIfNull(trackerRegistry);
        (_server, _settings, _identityService, _keychainService) = (server, settings, identityService, keychainService);
        (_trackerRegistry, _connectivityService, _customAuthenticators) = (trackerRegistry, connectivityService, customAuthenticators?.ToList());
        _legacyMigration = new(server, settings, identityService);
    }

    public event OnInitFinishedDelegate? OnInitFinished;
    public event OnPostAuthenticationDelegate? OnPostAuthentication;
    public event OnAuthenticationCompletedDelegate? OnAuthenticationCompleted;
    public event OnAuthenticationFailedDelegate? OnAuthenticationFailed;
    public event Action<NorvekInitEventArgs>? OnInitCompleted;

    /// <summary>The first try to sign in is over, however it ended. The game needn't wait any longer; further tries go on beside it.</summary>
    public bool IsInitFinished { get; private set; }

    /// <summary>Somebody is signed in, and his version may play.</summary>
    public bool IsInitialized { get; private set; }
    public bool IsInitializing => _initializeTask is { IsCompleted: false };
    public NorvekInitEventArgs? LastInitResult { get; private set; }

    /// <summary>For all waits and for the age of what is stored.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    static LogCategory Log => NorvekLogger.Auth;

    public Task<NorvekInitEventArgs> InitializeAsync(CancellationToken cancellationToken = default)
    {
        NorvekAutoAuthSuppress.SetSuppressed(false);
        if (IsInitialized)
        {
            Log.Debug("Already initialized, returning cached result.");
            return Task.FromResult(LastInitResult!);
        }
        if (IsInitializing)
        {
            Log.Debug("Initialization already in progress, awaiting existing task.");
            return _initializeTask!;
        }
        return _initializeTask = InitializeCoreAsync(cancellationToken);
    }

    public void SubscribeOnInitCompleted(Action<NorvekInitEventArgs>? callback)
    {
        OnInitCompleted += callback;
        if (IsInitFinished && LastInitResult != null) callback?.Invoke(LastInitResult);
    }

    /// <summary>Stops a running sign-in, so that a new one can begin. The session and its tokens stay.</summary>
    public void Reset()
    {
        _era++;
        AbandonAuthLoop();
        IsInitialized = IsInitFinished = _isHeldBack = _lastAuthRecovered = false;
        (_initializeTask, LastInitResult, _postAuthGate) = (null, null, null);
    }

    async Task<NorvekInitEventArgs> InitializeCoreAsync(CancellationToken cancellationToken)
    {
        Log.Info("Starting initialization...");
        int era = _era;
        NorvekInitEventArgs result = await InitializeInternalAsync(era, cancellationToken);
        if (era != _era) return result;
        (LastInitResult, IsInitialized) = (result, result.IsSuccess);
        SetInitFinished();
        TellEach(OnInitCompleted, receiver => receiver(result), nameof(OnInitCompleted));
        return result;
    }

    void SetInitFinished()
    {
        if (IsInitFinished) return;
        IsInitFinished = true;
        TellEach(OnInitFinished, static receiver => receiver(), nameof(OnInitFinished));
    }

    /// <summary>A receiver that fails keeps neither the others from hearing of it nor the player from his account.</summary>
    static void TellEach<T>(T? receivers, Action<T> tell, string name) where T : Delegate
    {
        foreach (T receiver in Delegate.EnumerateInvocationList(receivers))
        {
            try { tell(receiver); }
            catch (Exception exception) { Log.Exception(exception, name + " subscriber threw"); }
        }
    }

    void ThrowIfOver(int era)
    {
        if (era != _era) throw new OperationCanceledException("The session has ended meanwhile.");
    }
}
