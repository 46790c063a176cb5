using Quelto.Plimsa.Core.Async;

namespace Quelto.Norvek.Internal;

/// <summary>Callers who ask for the same thing at the same time share one request. It is cancelled when all of them give up.</summary>
sealed class SharedRequests<T>
{
    readonly Lock turn = new();
    readonly Dictionary<string, CancellationConsentRequest<T>> running = [];

    public Task<T> Get(string key, Func<CancellationToken, Task<T>> fetch, CancellationToken callerToken)
    {
        lock (turn)
        {
            // One that has ended is old news, though it may still be here.
            if (running.TryGetValue(key, out CancellationConsentRequest<T>? known) && !known.Task.IsCompleted && known.TryRegisterCaller(callerToken))
                return known.Task;
            CancellationConsentRequest<T> fresh = new(fetch, CancellationPolicy.CancelWhenAll);
            fresh.TryRegisterCaller(callerToken);
            running[key] = fresh;
            fresh.Task.ContinueWith(_ => End(key, fresh), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
            return fresh.Task;
        }
    }

    public void CancelAll()
    {
        lock (turn)
        {
            foreach (CancellationConsentRequest<T> request in running.Values) request.Dispose();
            running.Clear();
        }
    }

    void End(string key, CancellationConsentRequest<T> request)
    {
        lock (turn)
            if (running.GetValueOrDefault(key) == request) running.Remove(key);
        request.Dispose();
    }
}
