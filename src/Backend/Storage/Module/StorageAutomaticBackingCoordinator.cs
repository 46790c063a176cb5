using Engine;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Storage;

/// <summary>Saves what has changed whenever the player leaves the game.</summary>
public sealed class StorageAutomaticBackingCoordinator : IDisposable
{
    readonly IStorageService _storageService;
    readonly ICloudStorageSettings _settings;
    readonly IAppLifecycleService _lifecycleService;
    bool _started, _disposed;

    public StorageAutomaticBackingCoordinator(IStorageService storageService, ICloudStorageSettings settings, IAppLifecycleService lifecycleService)
    {
        ArgumentNullException.ThrowIfNull(storageService);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(lifecycleService);
        (_storageService, _settings, _lifecycleService) = (storageService, settings, lifecycleService);
    }

    public bool CanFlush => !_disposed && _settings is { EnableAutomaticBacking: true, EnableObjectCache: true };

    public void Start()
    {
        if (_disposed || _started) return;
        _started = true;
        _lifecycleService.OnPause += OnPause;
        _lifecycleService.OnFocus += OnFocus;
        _lifecycleService.OnQuit += TriggerFlushDirty;
    }

    public void Stop()
    {
        if (!_started) return;
        _started = false;
        _lifecycleService.OnPause -= OnPause;
        _lifecycleService.OnFocus -= OnFocus;
        _lifecycleService.OnQuit -= TriggerFlushDirty;
    }

    public void Dispose()
    {
        _disposed = true;
        Stop();
    }

    /// <summary>Nobody waits for it but the end of the game.</summary>
    public void TriggerFlushDirty()
    {
        if (CanFlush) App.FinishFirst(FlushDirtyAsync());
    }

    async Task FlushDirtyAsync()
    {
        try { await _storageService.FlushDirtyNow(); }
        catch (Exception exception) { CloudStorageLogger.Service.Exception(exception, "Automatic backing FlushDirty failed (non-fatal)."); }
    }

    void OnPause(bool isPaused)
    {
        if (isPaused) TriggerFlushDirty();
    }

    void OnFocus(bool hasFocus)
    {
        if (!hasFocus) TriggerFlushDirty();
    }
}
