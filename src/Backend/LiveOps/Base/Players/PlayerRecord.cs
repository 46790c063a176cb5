using Engine;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <summary>
/// A record that a live event keeps on this device for the player who is signed in. It is over as soon as that is somebody else, or the storage has deleted it:
/// nothing built on it may be sent or saved any more, and the next load brings the new player's. To be used on the main thread.
/// </summary>
/// <param name="loadName">What the log calls it when it can't be read.</param>
/// <param name="flushName">What the log calls it when it can't be written.</param>
/// <param name="flushRequest">What the log calls the request that writes it again.</param>
/// <param name="isIrreplaceable">It holds what nobody else knows: when it can't be read, the load fails, and no empty one ever takes its place.</param>
sealed class PlayerRecord<T>(
    INorvekServer server, IStorageService storage, LogCategory log, string loadName = "data cache", string flushName = "Cache",
    string flushRequest = "RequestCacheFlush call", bool isIrreplaceable = false) where T : StorageObject<T>, new()
{
    T? value;
    string? userId;
    bool isFlushWanted;

    /// <summary>Null until it is loaded, and when it is over.</summary>
    public T? Value => value is { IsDeleted: false } && userId == server.UserId ? value : null;

    /// <summary>The write that goes on, or the last one. It never fails.</summary>
    public Task Flushing { get; private set; } = Task.CompletedTask;

    public async Task<T> LoadAsync(CancellationToken cancellationToken = default)
    {
        if (Value is { } current) return current;
        string? owner = server.UserId;
        T? loaded = null;
        try { loaded = await storage.LoadAsync<T>(cancellationToken); }
        catch (Exception exception) when (exception is not OperationCanceledException && !isIrreplaceable)
        {
            log.Warn($"Failed to load {loadName}: {exception.Message}");
        }
        if (server.UserId != owner) throw new OperationCanceledException("Another player has signed in.");
        // Who has asked at the same time has it already, and may have written into it.
        if (Value is { } other) return other;
        (value, userId) = (loaded ?? new(), owner);
        return value;
    }

    /// <summary>Writes it soon. However often it changes during a write, one more follows.</summary>
    public void RequestFlush()
    {
        if (Value == null) return;
        isFlushWanted = true;
        if (!Flushing.IsCompleted) return;
        Flushing = FlushAllAsync();
        // Whoever closes the game now would otherwise find what he had before, and could collect again.
        App.FinishFirst(Flushing);
    }

    /// <summary>Ends when it is written; fails when it isn't, or when it is over.</summary>
    public async Task FlushNowAsync()
    {
        if (Value is { } current) await storage.Flush(current);
        if (Value == null) throw new OperationCanceledException("Another player has signed in.");
    }

    /// <summary>Forgets the record. Ends when everything is written.</summary>
    public Task EndAsync()
    {
        Task last = isFlushWanted && Value is { } current ? Task.WhenAll(Flushing, WriteAsync(current)) : Flushing;
        (value, isFlushWanted) = (null, false);
        return last;
    }

    async Task FlushAllAsync()
    {
        while (isFlushWanted && Value is { } current)
        {
            isFlushWanted = false;
            if (!await WriteAsync(current)) return;
        }
    }

    /// <summary>False when somebody has cancelled the write. One that fails is only logged, and the next request writes it all.</summary>
    async Task<bool> WriteAsync(T current)
    {
        try { await storage.Flush(current); }
        catch (OperationCanceledException)
        {
            log.Info($"{flushName} flush cancelled; coordinator stops without retrying. Pending writes will be picked up by the next {flushRequest}.");
            return false;
        }
        catch (Exception exception) { log.Warn($"{flushName} flush failed: {exception.Message}"); }
        return true;
    }
}
