namespace Quelto.Norvek.Storage;

// The storable classes. They are registered once.
public sealed partial class StorageService
{
    void RegisterType(StorageObjectDefinition definition)
    {
        if (!_typeRegistry.TryAdd(definition.Key, definition)) throw new InvalidOperationException($"Type for key {definition.Key} already registered");
        Log.Info($"Registered type {definition.Type.FullName} for key {definition.Key}");
        _keyRegistry.TryAdd(definition.Type, definition);
    }

    void RegisterUserType(UserObjectDefinition definition)
    {
        if (!_userTypeRegistry.TryAdd(definition.Key, definition))
            throw new InvalidOperationException($"User type for key {definition.Key} already registered");
        Log.Info($"Registered user type {definition.Type.FullName} for key {definition.Key}");
        _userKeyRegistry.TryAdd(definition.Type, definition);
    }

    StorageObjectDefinition GetDefinitionByType(Type type) => _keyRegistry.TryGetValue(type, out StorageObjectDefinition definition)
        ? definition
        : throw new InvalidOperationException("No key registered for type " + type.FullName);

    UserObjectDefinition GetUserDefinitionByType(Type type) => _userKeyRegistry.TryGetValue(type, out UserObjectDefinition definition)
        ? definition
        : throw new InvalidOperationException("No user key registered for type " + type.FullName);

    static void RequireStorable(Type type)
    {
        if (type == null) throw new ArgumentNullException(nameof(type), "Type cannot be null");
        if (!typeof(IStorageObject).IsAssignableFrom(type)) throw new ArgumentException("Type must implement ICloudStorageObject", nameof(type));
    }

    /// <summary>As nobody has ever saved it.</summary>
    static IStorageObject NewDefault(Type type)
    {
        IStorageObject obj = (IStorageObject)Activator.CreateInstance(type)!;
        obj.Sequence = 1;
        obj.OnLoaded();
        return obj;
    }
}
