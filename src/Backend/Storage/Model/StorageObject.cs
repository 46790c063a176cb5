using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quelto.Norvek.Storage;

/// <summary>The base of all storable records. <typeparamref name="T"/> is the record's own class.</summary>
public abstract class StorageObject<T> : IStorageObject where T : StorageObject<T>
{
    long sequence;
    int deleted;

    [JsonIgnore] public virtual bool IsDefault => Interlocked.Read(ref sequence) == 1;
    [JsonIgnore] public virtual bool IsDeleted => Volatile.Read(ref deleted) == 1;

    void IStorageObject.SetAsDeleted() => Interlocked.Exchange(ref deleted, 1);

    [JsonProperty("sequence")]
    public virtual long Sequence { get => Interlocked.Read(ref sequence); set => Interlocked.Exchange(ref sequence, value); }

    [JsonProperty("_installationId")] public virtual string? InstallationId { get; set; }
    [JsonProperty("_ancestorHash")] public virtual string? AncestorHash { get; set; }

    /// <summary>Members that only a newer program knows: the player's other device may have written them, and gets them back.</summary>
    [JsonExtensionData] Dictionary<string, JToken>? Others { get; set; }

    public virtual void OnLoaded() { }
    public virtual void OnBeforeSave() { }
}
