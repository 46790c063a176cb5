namespace Quelto.Plimsa.Core.Async;

/// <summary>Whose wish ends work that several callers wait for.</summary>
public enum CancellationPolicy { CancelWhenAny, CancelWhenAll }

/// <summary>Work that starts at once and that several callers share. It is cancelled when they agree on it, as the policy says.</summary>
public sealed class CancellationConsentRequest<T> : IDisposable
{
    readonly CancellationTokenSource _cts = new();
    readonly CancellationPolicy _policy;
    int _activeCallers;
    volatile bool _disposed;

    public CancellationConsentRequest(Func<CancellationToken, Task<T>> factory, CancellationPolicy policy)
    {
        _policy = policy;
        Task = factory(_cts.Token);
    }

    public Task<T> Task { get; }

    /// <summary>Joins a caller; false when the work is cancelled already. If all must agree, one who can't cancel keeps the work alive.</summary>
    public bool TryRegisterCaller(CancellationToken callerToken)
    {
        if (_disposed || _cts.IsCancellationRequested) return false;
        Interlocked.Increment(ref _activeCallers);
        if (!callerToken.CanBeCanceled) return true;
        CancellationTokenRegistration registration = callerToken.Register(OnCallerCancelled);
        Task.ContinueWith(_ => registration.Dispose(), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
        return true;
    }

    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        Cancel();
        _cts.Dispose();
    }

    void OnCallerCancelled()
    {
        bool isLast = Interlocked.Decrement(ref _activeCallers) == 0;
        if (!_disposed && (isLast || _policy == CancellationPolicy.CancelWhenAny)) Cancel();
    }

    void Cancel()
    {
        try { _cts.Cancel(); }
        catch (ObjectDisposedException) { }
    }
}
