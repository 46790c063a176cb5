namespace Quelto.Norvek.Storage;

// Deleting a record everywhere.
public sealed partial class StorageService
{
    public Task DeleteAsync<T>(CancellationToken cancellationToken = default) where T : class, IStorageObject => DeleteAsync(typeof(T), cancellationToken);

    public Task DeleteAsync(Type type, CancellationToken cancellationToken = default)
    {
        ThrowIfNotSynced();
        StorageObjectDefinition definition = GetDefinitionByType(type);
        return AcquireRwLock().ExecuteWriteAsync(token => DeleteAsyncInternal(definition, token), cancellationToken: cancellationToken);
    }

    /// <summary>When the backend can't be reached, the record is gone here all the same.</summary>
    async Task DeleteAsyncInternal(StorageObjectDefinition definition, CancellationToken token)
    {
        if (_objectCache.TryRemove(definition.Type, out Lazy<Task<IStorageObject>>? cached)) (await cached.Value).SetAsDeleted();
        ClearDirty(definition.Type);
        File.Delete(GetLocalPath(definition.Key));
        _jsonHashCache.Evict(definition.Key);
        try { await GetClient().DeleteObjectsAsync(InstallationId, [definition.Key], token); }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, $"Failed to delete '{definition.Key}' from remote storage");
            throw;
        }
    }
}
