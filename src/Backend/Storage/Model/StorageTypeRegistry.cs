namespace Quelto.Norvek.Storage;

/// <summary>Knows all storable classes of the application, and who decides between two versions of their objects.</summary>
public interface IStorageTypeRegistry
{
    IEnumerable<StorageObjectDefinition> GetTypes();
    IEnumerable<UserObjectDefinition> GetUserTypes();

    /// <summary>A new one each time; null takes the backend's version.</summary>
    IConflictResolver? ConflictResolver { get; }
}

/// <summary>Asks the application's table anew at each call.</summary>
public sealed class StorageTypeRegistry(
    Func<IEnumerable<StorageObjectDefinition>> getTypes, Func<IEnumerable<UserObjectDefinition>> getUserTypes, Func<IConflictResolver?> getConflictResolver)
    : IStorageTypeRegistry
{
    public IEnumerable<StorageObjectDefinition> GetTypes() => getTypes();
    public IEnumerable<UserObjectDefinition> GetUserTypes() => getUserTypes();
    public IConflictResolver? ConflictResolver => getConflictResolver();
}
