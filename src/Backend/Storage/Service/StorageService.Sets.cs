using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Norvek.Storage;

// Records that are written together count together: a game that is killed finds all of them or none. They are one file first.
public sealed partial class StorageService
{
    const string SetName = "changes.set";

    // One writes at a time: there is one set.
    readonly SemaphoreSlim _filesTurn = new(1, 1);

    string SetPath => Path.Combine(_localStoragePath, SetName);

    async Task<T> InFilesTurnAsync<T>(Func<Task<T>> action)
    {
        await _filesTurn.WaitAsync();
        try { return await action(); }
        finally { _filesTurn.Release(); }
    }

    Task InFilesTurnAsync(Func<Task> action) => InFilesTurnAsync(async () =>
    {
        await action();
        return true;
    });

    /// <summary>For worker threads. Nobody can stop it in the middle.</summary>
    Task WriteFilesAsync(IReadOnlyCollection<(StorageObjectDefinition Definition, RecordText Record)> records) =>
        InFilesTurnAsync(() => WriteInTurnAsync(records));

    async Task WriteInTurnAsync(IReadOnlyCollection<(StorageObjectDefinition Definition, RecordText Record)> records)
    {
        if (records.Count > 1)
        {
            string set = SyncedStorageSerializer.SerializeSet(records.ToDictionary(static one => one.Definition.Key, static one => one.Record.LocalJson));
            await _compressedFileSystem.WriteTextAsync(SetPath, set, _settings.Compression, records.Any(static one => one.Definition.Encryption));
        }
        await Task.WhenAll(records.Select(one => WriteFileAsync(one.Definition, one.Record.LocalJson)));
        if (records.Count > 1) File.Delete(SetPath);
        foreach ((StorageObjectDefinition definition, RecordText record) in records) Remember(definition.Key, record);
    }

    /// <summary>Brings what an earlier game or a full disk has left in a set to its place.</summary>
    async Task FinishSetAsync()
    {
        if (!_compressedFileSystem.Exists(SetPath)) return;
        try
        {
            foreach ((string key, string text) in SyncedStorageSerializer.DeserializeSet(await _compressedFileSystem.ReadTextAsync(SetPath)))
                if (_typeRegistry.TryGetValue(key, out StorageObjectDefinition definition)) await WriteFileAsync(definition, text);
        }
        catch (InvalidDataException damaged) { Log.Exception(damaged, "Records that were written together are lost"); }
        File.Delete(SetPath);
    }

    async Task WriteFileAsync(StorageObjectDefinition definition, string localJson)
    {
        await _compressedFileSystem.WriteTextAsync(GetLocalPath(definition.Key), localJson, _settings.Compression, definition.Encryption);
        _jsonHashCache.Set(definition.Key, localJson.ToSha1());
    }
}
