using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Core.Async;

/// <summary>
/// Runs the operations of one service: any number that read together, one that writes alone. A reader that comes while a writer
/// waits goes after him. An action runs where its caller is, also when it had to wait. After the shutdown has begun nothing new runs,
/// and what runs is asked to end.
/// </summary>
public sealed class ReaderWriterLockExecutor(string serviceName, bool detectReentrance) : IDisposable
{
    static readonly TimeSpan WaitBeforeDisposing = TimeSpan.FromMilliseconds(100);

    // A writer holds it until he has finished. Readers only pass through, so that none comes in while a writer waits for the others to leave.
    readonly SemaphoreSlim _writeLock = new(1, 1);
    readonly Lock readersTurn = new();
    readonly CancellationTokenSource _shutdownCts = new();
    readonly TaskCompletionSource _drainingTcs = new(TaskCreationOptions.RunContinuationsAsynchronously);

    // The operation that a caller is part of. From there he must not wait for another one.
    readonly AsyncLocal<Operation?> current = new();

    // Ends when no reader is left; null before the first.
    TaskCompletionSource? readersLeft;
    int _readersCount, _activeOperationsCount, _shutdownFlag;
    volatile bool _disposed;

    public Task ExecuteWriteAsync(
        Func<CancellationToken, Task> writeAction, Func<IDisposable?>? scopeFactory = null, bool offloadToThreadPool = false,
        CancellationToken cancellationToken = default) =>
        ExecuteWriteAsync(WithoutAnswer(writeAction), scopeFactory, offloadToThreadPool, cancellationToken);

    /// <summary>Runs the action alone. The scope is made before it waits for its turn and ends after it; the action may start on a worker thread.</summary>
    public async Task<T> ExecuteWriteAsync<T>(
        Func<CancellationToken, Task<T>> writeAction, Func<IDisposable?>? scopeFactory = null, bool offloadToThreadPool = false,
        CancellationToken cancellationToken = default)
    {
        Enter();
        try
        {
            using IDisposable? scope = scopeFactory?.Invoke();
            using CancellationTokenSource linked = CancellationTokenSource.CreateLinkedTokenSource(_shutdownCts.Token, cancellationToken);
            await _writeLock.WaitAsync(linked.Token);
            try
            {
                if (readersLeft != null) await readersLeft.Task;
                return await Run(writeAction, offloadToThreadPool, linked.Token).ConfigureAwait(false);
            }
            finally { _writeLock.Release(); }
        }
        finally { Leave(); }
    }

    public Task ExecuteReadAsync(Func<CancellationToken, Task> readAction, bool offloadToThreadPool = false, CancellationToken cancellationToken = default) =>
        ExecuteReadAsync(WithoutAnswer(readAction), offloadToThreadPool, cancellationToken);

    /// <summary>Runs the action beside other readers.</summary>
    public async Task<T> ExecuteReadAsync<T>(
        Func<CancellationToken, Task<T>> readAction, bool offloadToThreadPool = false, CancellationToken cancellationToken = default)
    {
        Enter();
        try
        {
            using CancellationTokenSource linked = CancellationTokenSource.CreateLinkedTokenSource(_shutdownCts.Token, cancellationToken);
            await _writeLock.WaitAsync(linked.Token);
            CountReader(1);
            _writeLock.Release();
            try { return await Run(readAction, offloadToThreadPool, linked.Token).ConfigureAwait(false); }
            finally { CountReader(-1); }
        }
        finally { Leave(); }
    }

    /// <summary>Ends when nothing runs any more. A time-out leaves the executor shut down.</summary>
    public async Task ShutdownAsync(TimeSpan? timeout = null)
    {
        if (Interlocked.CompareExchange(ref _shutdownFlag, 1, 0) == 1) CoreLogger.Core.Info("Shutdown already in progress. Joining wait...");
        else
        {
            CoreLogger.Core.Info("Shutdown initiated. Signaling cancellation...");
            Cancel();
            if (Volatile.Read(ref _activeOperationsCount) == 0) _drainingTcs.TrySetResult();
        }
        try { await _drainingTcs.Task.WaitAsync(timeout ?? Timeout.InfiniteTimeSpan).ConfigureAwait(false); }
        catch (TimeoutException)
        {
            throw new TimeoutException($"{serviceName} shutdown timed out. Pending operations: {Volatile.Read(ref _activeOperationsCount)}");
        }
    }

    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        Interlocked.Exchange(ref _shutdownFlag, 1);
        Cancel();
        SpinWait.SpinUntil(() => Volatile.Read(ref _activeOperationsCount) == 0, WaitBeforeDisposing);
        _shutdownCts.Dispose();
    }

    static Func<CancellationToken, Task<bool>> WithoutAnswer(Func<CancellationToken, Task> action) => async token =>
    {
        await action(token).ConfigureAwait(false);
        return true;
    };

    void Enter()
    {
        if (current.Value is { IsRunning: true }) throw new ReentrantLockException(serviceName);
        // Counted before the check: a shutdown that begins between the two waits for this operation.
        Interlocked.Increment(ref _activeOperationsCount);
        if (!_disposed && Volatile.Read(ref _shutdownFlag) == 0) return;
        Leave();
        throw new InvalidOperationException(serviceName + " is shutting down. All further tasks are rejected.");
    }

    void Leave()
    {
        if (Interlocked.Decrement(ref _activeOperationsCount) == 0 && Volatile.Read(ref _shutdownFlag) == 1) _drainingTcs.TrySetResult();
    }

    void CountReader(int change)
    {
        lock (readersTurn)
        {
            if (_readersCount == 0) readersLeft = new(TaskCreationOptions.RunContinuationsAsynchronously);
            _readersCount += change;
            if (_readersCount == 0) readersLeft!.SetResult();
        }
    }

    /// <summary>Whatever the action calls or starts knows the operation it belongs to; once that is over, it may use the executor again.</summary>
    async Task<T> Run<T>(Func<CancellationToken, Task<T>> action, bool offload, CancellationToken token)
    {
        Operation operation = new() { IsRunning = detectReentrance };
        current.Value = operation;
        try { return await (offload ? Task.Run(() => action(token), token) : action(token)).ConfigureAwait(false); }
        finally { operation.IsRunning = false; }
    }

    void Cancel()
    {
        try { _shutdownCts.Cancel(); }
        catch (ObjectDisposedException) { }
    }

    sealed class Operation
    {
        public volatile bool IsRunning;
    }
}
