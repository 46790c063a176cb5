namespace Quelto.Norvek.Storage;

/// <summary>Declares a storable class: its key, whether its local file is encrypted, and whether it never leaves the device.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class StorageObjectAttribute(string key, bool encryption, bool localOnly) : Attribute
{
    public string Key { get; } = key;
    public bool Encryption { get; } = encryption;
    public bool LocalOnly { get; } = localOnly;
}
