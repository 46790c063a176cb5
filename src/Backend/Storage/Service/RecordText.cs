using Newtonsoft.Json.Linq;

namespace Quelto.Norvek.Storage;

/// <summary>
/// A record as it is at one moment. Its text is made at once, on the thread on which the game changes the record; all else is worked out from the text when
/// somebody asks, on any thread.
/// </summary>
sealed class RecordText
{
    readonly Lazy<JObject> _remoteJson;
    readonly Lazy<string> _contentHash;

    public RecordText(IStorageObject obj)
    {
        Type type = Type = obj.GetType();
        string localJson = LocalJson = SyncedStorageSerializer.SerializeForLocal(obj);
        (Sequence, AncestorHash) = (obj.Sequence, obj.AncestorHash);
        _remoteJson = new(() => SyncedStorageSerializer.ToRemote(localJson, type));
        _contentHash = new(() => CanonicalJson.ComputeAncestorHash(RemoteJson, type)!);
    }

    public Type Type { get; }
    public string LocalJson { get; }

    /// <summary>The number that its next write carries.</summary>
    public long Sequence { get; }

    /// <summary>The hash of the content that device and backend agreed on last.</summary>
    public string? AncestorHash { get; }

    /// <summary>What the backend gets.</summary>
    public JObject RemoteJson => _remoteJson.Value;

    /// <summary>Equal for equal contents, whatever their numbers and devices.</summary>
    public string ContentHash => _contentHash.Value;

    public bool IsUnchangedSinceAncestor => !string.IsNullOrEmpty(AncestorHash) && AncestorHash == ContentHash;
}
