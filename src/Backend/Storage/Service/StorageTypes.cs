namespace Quelto.Norvek.Storage;

/// <summary>All storable classes of the application, and those whose objects other players may read. They are registered once.</summary>
sealed class StorageTypes
{
    readonly Dictionary<string, StorageObjectDefinition> _typeRegistry = [];
    readonly Dictionary<Type, StorageObjectDefinition> _keyRegistry = [];
    readonly Dictionary<string, UserObjectDefinition> _userTypeRegistry = [];
    readonly Dictionary<Type, UserObjectDefinition> _userKeyRegistry = [];

    public StorageTypes(IStorageTypeRegistry registry)
    {
        foreach (StorageObjectDefinition definition in registry.GetTypes()) RegisterType(definition);
        foreach (UserObjectDefinition definition in registry.GetUserTypes()) RegisterUserType(definition);
        Synced = [.. _typeRegistry.Values.Where(static definition => !definition.LocalOnly)];
    }

    /// <summary>The classes whose objects the backend has, too.</summary>
    public IReadOnlyList<StorageObjectDefinition> Synced { get; }

    public bool TryGetDefinitionByKey(string key, out StorageObjectDefinition definition) => _typeRegistry.TryGetValue(key, out definition);
    public bool TryGetUserDefinitionByKey(string key, out UserObjectDefinition definition) => _userTypeRegistry.TryGetValue(key, out definition);

    public StorageObjectDefinition GetDefinitionByType(Type type) => _keyRegistry.TryGetValue(type, out StorageObjectDefinition definition)
        ? definition
        : throw new InvalidOperationException("No key registered for type " + type.FullName);

    public UserObjectDefinition GetUserDefinitionByType(Type type) => _userKeyRegistry.TryGetValue(type, out UserObjectDefinition definition)
        ? definition
        : throw new InvalidOperationException("No user key registered for type " + type.FullName);

    /// <summary>A new player's object.</summary>
    public static IStorageObject NewDefault(Type type)
    {
        IStorageObject obj = (IStorageObject)Activator.CreateInstance(type)!;
        // By this number the object knows itself as a new one.
        obj.Sequence = 1;
        obj.OnLoaded();
        return obj;
    }

    void RegisterType(StorageObjectDefinition definition)
    {
        if (!_typeRegistry.TryAdd(definition.Key, definition)) throw new InvalidOperationException($"Type for key {definition.Key} already registered");
        CloudStorageLogger.Service.Info($"Registered type {definition.Type.FullName} for key {definition.Key}");
        _keyRegistry.TryAdd(definition.Type, definition);
    }

    void RegisterUserType(UserObjectDefinition definition)
    {
        if (!_userTypeRegistry.TryAdd(definition.Key, definition))
            throw new InvalidOperationException($"User type for key {definition.Key} already registered");
        CloudStorageLogger.Service.Info($"Registered user type {definition.Type.FullName} for key {definition.Key}");
        _userKeyRegistry.TryAdd(definition.Type, definition);
    }
}
