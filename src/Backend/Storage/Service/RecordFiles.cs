using System.Collections.Concurrent;
using Quelto.Plimsa.Core.Cache;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Norvek.Storage;

/// <summary>
/// The local files: one for each record, in a folder that belongs to one player. Records that are written together count together: a game that is killed finds
/// all of them or none. For that they are first written into one common file, the set, and then each into its own. A record whose own file can't be replaced,
/// as another program has it open, stays in the set until a later write.
/// </summary>
sealed class RecordFiles
{
    const string FolderName = "CloudStorage", OwnerMarkerName = ".owner", SetName = "changes.set";
    const int JsonHashCacheCapacity = 128;

    readonly ICompressedFileSystem _compressedFileSystem;
    readonly StorageTypes _types;
    readonly CompressionAlgo _compressionAlgo;
    readonly string _localStoragePath, _ownerMarkerPath, _setPath;
    readonly ConcurrentDictionary<string, string> _localPathCache = [];

    // Hashes of the texts that lie in the files, by the records' keys.
    readonly LruCache<string, string> _jsonHashCache = new(JsonHashCacheCapacity);

    // The texts that the running save has made of its records. A synchronisation inside that save sends these instead of reading the files.
    readonly AsyncLocal<ConcurrentDictionary<string, RecordText>?> _serializationCache = new();
    readonly SemaphoreSlim _turn = new(1, 1);

    // Texts that have come no further than the set, or, on a full disk, not even there, by their keys. Null until the set of an earlier game has been read.
    volatile Dictionary<string, string>? _waiting;

    public RecordFiles(ICompressedFileSystem compressedFileSystem, StorageTypes types, CompressionAlgo compression)
    {
        (_compressedFileSystem, _types, _compressionAlgo) = (compressedFileSystem, types, compression);
        _localStoragePath = Path.Combine(Engine.App.DataFolder, FolderName);
        (_ownerMarkerPath, _setPath) = (Path.Combine(_localStoragePath, OwnerMarkerName), Path.Combine(_localStoragePath, SetName));
        compressedFileSystem.CreateDirectory(_localStoragePath);
    }

    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>Looks what an earlier game has left in a set. To be awaited before any record is read.</summary>
    public Task OpenAsync() => _waiting != null ? Task.CompletedTask : InTurnAsync(static () => Task.FromResult(true));

    /// <summary>Runs the action when no other one runs: all of them share the one set.</summary>
    public async Task<T> InTurnAsync<T>(Func<Task<T>> action)
    {
        await _turn.WaitAsync();
        try
        {
            _waiting ??= await ReadSetAsync();
            return await action();
        }
        finally { _turn.Release(); }
    }

    /// <summary>
    /// For worker threads. Nobody can stop it in the middle. What a full disk refuses waits in memory: it is read from there, and each later write tries to bring
    /// it to its file.
    /// </summary>
    public Task WriteAsync(IReadOnlyCollection<(StorageObjectDefinition Definition, RecordText Record)> records) => InTurnAsync(async () =>
    {
        try { return await WriteInTurnAsync(records); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{records.Count} records can't be written, and wait in memory. {exception.Message}");
            _waiting = JoinWaiting(records);
            foreach ((StorageObjectDefinition definition, RecordText record) in records) Remember(definition.Key, record);
            return false;
        }
    });

    /// <summary>Writes the records' files, for somebody whose turn it is already.</summary>
    public async Task<bool> WriteInTurnAsync(IReadOnlyCollection<(StorageObjectDefinition Definition, RecordText Record)> records)
    {
        Dictionary<string, string> texts = JoinWaiting(records);
        // A single record needs no set: its file gets the whole text or keeps the old one.
        bool needsSet = texts.Count > 1 || _waiting!.Count > 0;
        if (needsSet) await WriteSetAsync(texts);
        bool[] isWritten = await Task.WhenAll(texts.Select(text => WriteFileAsync(text.Key, text.Value)));
        Dictionary<string, string> unwritten = texts.Where((_, i) => !isWritten[i]).ToDictionary();
        if (!needsSet && unwritten.Count > 0) await WriteSetAsync(unwritten);
        _waiting = unwritten;
        if (unwritten.Count == 0) DeleteSet();
        foreach ((StorageObjectDefinition definition, RecordText record) in records) Remember(definition.Key, record);
        return true;
    }

    /// <summary>Null when the record has no text. For worker threads.</summary>
    public async Task<string?> ReadAsync(string key, CancellationToken token)
    {
        string? text = _waiting?.GetValueOrDefault(key);
        if (text == null && _compressedFileSystem.Exists(GetLocalPath(key))) text = await _compressedFileSystem.ReadTextAsync(GetLocalPath(key), token);
        if (!string.IsNullOrWhiteSpace(text)) _jsonHashCache.Set(key, text.ToSha1());
        return text;
    }

    public Task DeleteAsync(string key) => InTurnAsync(async () =>
    {
        // One that has waited in the set would come back from there.
        if (_waiting!.Count > 0)
        {
            _waiting = _waiting.Where(one => one.Key != key).ToDictionary();
            await WriteInTurnAsync([]);
        }
        _compressedFileSystem.Delete(GetLocalPath(key));
        _jsonHashCache.Evict(key);
        return true;
    });

    public Task DeleteAllAsync() => InTurnAsync(() =>
    {
        ClearCaches();
        // When this fails halfway, the set may still be there and has to be read again.
        _waiting = null;
        _compressedFileSystem.CreateDirectory(_localStoragePath);
        // The owner's name goes last: records that can't be deleted now, or that a killed game leaves, are still known as his.
        foreach (string file in Directory.GetFiles(_localStoragePath).OrderBy(path => path == _ownerMarkerPath)) _compressedFileSystem.Delete(file);
        _waiting = [];
        return Task.FromResult(true);
    });

    public void ClearCaches()
    {
        _serializationCache.Value?.Clear();
        _jsonHashCache.Clear();
    }

    /// <summary>The text lies in the file already, as far as one knows without reading it.</summary>
    public bool IsKnown(string key, string text) => _jsonHashCache.TryGet(key, out string? hash) && hash == text.ToSha1();

    public void Remember(string key, RecordText record)
    {
        if (_serializationCache.Value is { } cache) cache[key] = record;
    }

    public RecordText? Recall(string key) => _serializationCache.Value?.GetValueOrDefault(key);

    /// <summary>What is remembered ends with the save that has opened this.</summary>
    public IDisposable BeginSerializationCacheScope() => new SerializationCacheScope(this);

    /// <summary>Whose records these are; null when no name is there. Fails while another program has it open: the records may be another player's.</summary>
    public async Task<string?> ReadStorageOwnerAsync(CancellationToken token)
    {
        try { return _compressedFileSystem.Exists(_ownerMarkerPath) ? await _compressedFileSystem.ReadTextAsync(_ownerMarkerPath, token) : null; }
        catch (InvalidDataException exception)
        {
            Log.Exception(exception, "Failed to read storage owner marker");
            return null;
        }
    }

    /// <summary>Never takes the place of another player's name: his records have to go first.</summary>
    public async Task WriteStorageOwnerAsync(string userId, CancellationToken token)
    {
        string? owner = await ReadStorageOwnerAsync(token);
        if (owner == userId) return;
        if (IsSomebodyElse(owner, userId))
        {
            Log.Warn("Refusing to overwrite the storage owner marker for a different user without a wipe; residual data must be cleared first (CWE-459).");
            return;
        }
        try { await _compressedFileSystem.WriteTextAsync(_ownerMarkerPath, userId, CompressionAlgo.None, false, token); }
        catch (Exception exception) when (StorageService.IsFailure(exception)) { Log.Exception(exception, "Failed to write storage owner marker"); }
    }

    public static bool IsSomebodyElse(string? owner, string userId) => !string.IsNullOrWhiteSpace(owner) && owner != userId;

    string GetLocalPath(string key) => _localPathCache.GetOrAdd(key, name => Path.Combine(_localStoragePath, name.ToSha1() + ".dat"));

    bool IsEncrypted(string key) => _types.TryGetDefinitionByKey(key, out StorageObjectDefinition definition) && definition.Encryption;

    Task WriteSetAsync(Dictionary<string, string> texts) =>
        _compressedFileSystem.WriteTextAsync(_setPath, SyncedStorageSerializer.SerializeSet(texts), _compressionAlgo, texts.Keys.Any(IsEncrypted));

    /// <summary>The texts of these records, and of those that wait.</summary>
    Dictionary<string, string> JoinWaiting(IReadOnlyCollection<(StorageObjectDefinition Definition, RecordText Record)> records)
    {
        Dictionary<string, string> texts = new(_waiting!);
        foreach ((StorageObjectDefinition definition, RecordText record) in records) texts[definition.Key] = record.LocalJson;
        return texts;
    }

    /// <summary>One that another program has open may stay: the records' own files are newer by now, and the next write tries again.</summary>
    void DeleteSet()
    {
        try { _compressedFileSystem.Delete(_setPath); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { Log.Warn($"{SetName} stays for now: {exception.Message}"); }
    }

    /// <summary>False when the file can't be replaced, as another program has it open: then only the set can keep the text.</summary>
    async Task<bool> WriteFileAsync(string key, string localJson)
    {
        try { await _compressedFileSystem.WriteTextAsync(GetLocalPath(key), localJson, _compressionAlgo, IsEncrypted(key)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The file of {key} can't be replaced; its record waits beside it. {exception.Message}");
            return false;
        }
        _jsonHashCache.Set(key, localJson.ToSha1());
        return true;
    }

    /// <summary>What an earlier game has left in a set comes to its place with the next write.</summary>
    async Task<Dictionary<string, string>> ReadSetAsync()
    {
        if (!_compressedFileSystem.Exists(_setPath)) return [];
        try
        {
            DateTime written = File.GetLastWriteTimeUtc(_setPath);
            // A record whose own file is newer than the set has come to its place already.
            return SyncedStorageSerializer.DeserializeSet(await _compressedFileSystem.ReadTextAsync(_setPath))
                .Where(text => _types.TryGetDefinitionByKey(text.Key, out _) && File.GetLastWriteTimeUtc(GetLocalPath(text.Key)) <= written).ToDictionary();
        }
        catch (InvalidDataException damaged)
        {
            Log.Exception(damaged, "Records that were written together are lost");
            DeleteSet();
            return [];
        }
    }

    sealed class SerializationCacheScope : IDisposable
    {
        readonly RecordFiles _owner;

        public SerializationCacheScope(RecordFiles owner)
        {
            _owner = owner;
            owner._serializationCache.Value = [];
        }

        public void Dispose() => _owner._serializationCache.Value = null;
    }
}
