using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Quelto.Plimsa.Core.Cache;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Norvek.Storage;

// The local files: one for each object, in a folder that belongs to one player.
public sealed partial class StorageService
{
    const string FolderName = "CloudStorage", OwnerMarkerName = ".owner";
    const int JsonHashCacheCapacity = 128;

    readonly string _localStoragePath, _ownerMarkerPath;
    readonly ConcurrentDictionary<string, string> _localPathCache = [];

    // Of the texts that lie in the files.
    readonly LruCache<string, string> _jsonHashCache = new(JsonHashCacheCapacity);

    // What the save that runs has already made of its records. A synchronisation inside it sends these.
    readonly AsyncLocal<ConcurrentDictionary<string, RecordText>?> _serializationCache = new();

    string? _ownershipVerifiedUserId;

    string GetLocalPath(string key) => _localPathCache.GetOrAdd(key, name => Path.Combine(_localStoragePath, name.ToSha1() + ".dat"));

    /// <summary>Null when the record has no file. For worker threads.</summary>
    async Task<string?> ReadFileAsync(string key, CancellationToken token) =>
        _compressedFileSystem.Exists(GetLocalPath(key)) ? await _compressedFileSystem.ReadTextAsync(GetLocalPath(key), token) : null;

    void Remember(string key, RecordText record)
    {
        if (_serializationCache.Value is { } cache) cache[key] = record;
    }

    RecordText? Recall(string key) => _serializationCache.Value?.GetValueOrDefault(key);

    /// <summary>Ends with the save that opened it.</summary>
    SerializationCacheScope BeginSerializationCacheScope() => new(this);

    sealed class SerializationCacheScope : IDisposable
    {
        readonly StorageService _owner;

        public SerializationCacheScope(StorageService owner)
        {
            _owner = owner;
            owner._serializationCache.Value = [];
        }

        public void Dispose() => _owner._serializationCache.Value = null;
    }

    /// <summary>Nobody reads or sends what another player has left here.</summary>
    async Task EnsureLocalDataOwnedByCurrentUserAsync(CancellationToken token)
    {
        await InFilesTurnAsync(FinishSetAsync);
        string? userId = _apiService.UserId;
        if (AreFilesHis(userId)) return;
        string? owner = await ReadStorageOwnerAsync(token);
        if (IsSomebodyElse(owner, userId))
        {
            Log.Warn("Local storage owner mismatch detected; wiping residual data before access under the current user (CWE-459).");
            await ClearPersistentDataInternalAsync();
        }
        await WriteStorageOwnerAsync(userId, token);
        _conflictResolverInstance = null;
        _ownershipVerifiedUserId = userId;
    }

    /// <summary>While nobody is signed in, they belong to whoever was.</summary>
    bool AreFilesHis([NotNullWhen(false)] string? userId) => string.IsNullOrWhiteSpace(userId) || userId == _ownershipVerifiedUserId;

    async Task<string?> ReadStorageOwnerAsync(CancellationToken token)
    {
        try { return _compressedFileSystem.Exists(_ownerMarkerPath) ? await _compressedFileSystem.ReadTextAsync(_ownerMarkerPath, token) : null; }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Failed to read storage owner marker");
            return null;
        }
    }

    static bool IsSomebodyElse(string? owner, string userId) => !string.IsNullOrWhiteSpace(owner) && owner != userId;

    /// <summary>A marker that could not be read a moment ago may name another player after all.</summary>
    async Task WriteStorageOwnerAsync(string userId, CancellationToken token)
    {
        if (IsSomebodyElse(await ReadStorageOwnerAsync(token), userId))
        {
            Log.Warn("Refusing to overwrite the storage owner marker for a different user without a wipe; residual data must be cleared first (CWE-459).");
            return;
        }
        try { await _compressedFileSystem.WriteTextAsync(_ownerMarkerPath, userId, CompressionAlgo.None, false, token); }
        catch (Exception exception) when (IsFailure(exception)) { Log.Exception(exception, "Failed to write storage owner marker"); }
    }

    /// <summary>Deletes all files. Who still holds an object sees that it is dead.</summary>
    async Task ClearPersistentDataInternalAsync()
    {
        Interlocked.Increment(ref _invalidationDepth);
        Type[] invalidated = [.. _objectCache.Keys];
        bool isDone = false;
        try
        {
            foreach (IStorageObject obj in await Task.WhenAll(_objectCache.Values.Select(static entry => entry.Value).ToArray())) obj.SetAsDeleted();
            await InFilesTurnAsync(() =>
            {
                _compressedFileSystem.DeleteDirectoryIfExists(_localStoragePath, true);
                _compressedFileSystem.CreateDirectory(_localStoragePath);
                return Task.CompletedTask;
            });
            _ownershipVerifiedUserId = null;
            _conflictResolverInstance = null;
            ClearCaches();
            isDone = true;
        }
        finally
        {
            if (Interlocked.Decrement(ref _invalidationDepth) > 0)
                Log.Debug("ClearPersistentDataInternalAsync finished with another wipe still in flight; this call's OnStorageInvalidated is not raised here.");
            else if (isDone) RaiseStorageInvalidated(invalidated);
        }
    }
}
