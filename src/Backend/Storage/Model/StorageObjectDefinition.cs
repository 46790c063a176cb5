using System.Reflection;

namespace Quelto.Norvek.Storage;

/// <summary>A storable class and how it is kept.</summary>
public readonly record struct StorageObjectDefinition(string Key, Type Type, bool Encryption, bool LocalOnly)
{
    /// <summary>As the class itself declares it.</summary>
    public static StorageObjectDefinition Of(Type type) => type.GetCustomAttribute<StorageObjectAttribute>() is { } declared
        ? new(declared.Key, type, declared.Encryption, declared.LocalOnly)
        : throw new ArgumentException($"{type.FullName} doesn't declare how it is stored.", nameof(type));
}

/// <summary>A class whose objects other players may read, and their key.</summary>
public readonly record struct UserObjectDefinition(string Key, Type Type);

/// <summary>Marks a storable class whose objects other players may read.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UserObjectAttribute : Attribute;
