using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Storage;

/// <summary>Saves what has changed whenever the player leaves the game.</summary>
public sealed class StorageAutomaticBackingCoordinator(IStorageService storageService, ICloudStorageSettings settings, IAppLifecycleService lifecycleService)
    : IDisposable
{
    bool _started, _disposed;

    public bool CanFlush => !_disposed && settings is { EnableAutomaticBacking: true, EnableObjectCache: true };

    public void Start()
    {
        if (_disposed || _started) return;
        _started = true;
        lifecycleService.OnPause += OnPause;
        lifecycleService.OnFocus += OnFocus;
        lifecycleService.OnQuit += TriggerFlushDirty;
    }

    public void Stop()
    {
        if (!_started) return;
        _started = false;
        lifecycleService.OnPause -= OnPause;
        lifecycleService.OnFocus -= OnFocus;
        lifecycleService.OnQuit -= TriggerFlushDirty;
    }

    public void Dispose()
    {
        _disposed = true;
        Stop();
    }

    /// <summary>Nobody waits for it.</summary>
    public async void TriggerFlushDirty()
    {
        if (!CanFlush) return;
        try { await storageService.FlushDirtyNow(); }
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
