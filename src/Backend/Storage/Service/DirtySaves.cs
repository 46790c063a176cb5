using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Storage;

/// <summary>Runs the saves of marked objects that the game asks for without waiting. They never fail, and calls that come together share one.</summary>
sealed class DirtySaves(Func<Task<FlushResult>> flushDirty)
{
    readonly Lock _flushNowLock = new();

    // The run that goes on, or the last one. It saves once, and a second time when somebody has asked during the first.
    Task<FlushResult> _flushNowChain = Task.FromResult(new FlushResult());

    // The run that follows, for those who have asked during the second save.
    Task<FlushResult>? _flushNowNext;
    bool _flushNowRearm, _flushNowInFirstPass;

    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>
    /// Whoever calls while a save runs may have marked something that it no longer sees. He is answered after a save that begins later, and shares it with all
    /// others who wait.
    /// </summary>
    public Task<FlushResult> FlushDirtyNow()
    {
        lock (_flushNowLock)
        {
            if (_flushNowNext == null && _flushNowChain.IsCompleted) return _flushNowChain = RunFlushDirtyNowChainAsync();
            if (!_flushNowInFirstPass) return _flushNowNext ??= FollowAsync(_flushNowChain);
            _flushNowRearm = true;
            return _flushNowChain;
        }
    }

    async Task<FlushResult> RunFlushDirtyNowChainAsync()
    {
        _flushNowInFirstPass = true;
        FlushResult result = await TryFlushDirtyAsync();
        bool isSecondOwed;
        lock (_flushNowLock) (isSecondOwed, _flushNowRearm, _flushNowInFirstPass) = (_flushNowRearm, false, false);
        return isSecondOwed ? await TryFlushDirtyAsync() : result;
    }

    async Task<FlushResult> FollowAsync(Task<FlushResult> running)
    {
        await running;
        Task<FlushResult> chain;
        lock (_flushNowLock) (_flushNowChain, _flushNowNext) = (chain = RunFlushDirtyNowChainAsync(), null);
        return await chain;
    }

    async Task<FlushResult> TryFlushDirtyAsync()
    {
        try { return await flushDirty(); }
        catch (Exception exception)
        {
            if (StorageNetworkFailureClassifier.IsTransientNetworkFailure(exception))
                Log.Warn("FlushDirtyNow paused after a transient network failure (non-fatal); dirty flags kept for the next checkpoint. " + exception.Message);
            else Log.Exception(exception, "FlushDirtyNow failed (non-fatal); dirty flags kept for the next checkpoint.");
            return new() { Status = FlushStatus.Failed, ErrorMessage = exception.Message, Exception = exception };
        }
    }
}
