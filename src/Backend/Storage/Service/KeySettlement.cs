using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quelto.Norvek.Storage;

/// <summary>
/// What becomes of one record when device and backend meet. It works on texts alone, so it can be done on any thread, and again when the game has changed the
/// record meanwhile.
/// </summary>
/// <param name="Definition">Whose record it is.</param>
/// <param name="KeepsLocal">This device's content stays. Where it has none, it takes the backend's all the same.</param>
/// <param name="Remote">The backend's copy.</param>
/// <param name="Override">What the backend lays over it.</param>
sealed record KeySettlement(StorageObjectDefinition Definition, bool KeepsLocal, SyncedStorageObject? Remote, OverrideObject? Override)
{
    // A record that has got an override carries its token from then on: so nobody lays it on twice, whatever the player has made of the record since.
    const string OverrideMember = "_override";

    string Key => Definition.Key;

    /// <summary>Null when there is nothing, or nothing that this version of the game can read.</summary>
    public static IStorageObject? Read(StorageObjectDefinition definition, SyncedStorageObject? remote)
    {
        try
        {
            IStorageObject? obj = (IStorageObject?)SyncedStorageSerializer.Deserialize(definition.Type, remote?.Data);
            if (obj != null) obj.Sequence = remote!.Sequence;
            return obj;
        }
        catch (JsonException exception)
        {
            CloudStorageLogger.Service.Warn($"Cannot deserialize remote payload for {definition.Key}. Error: {exception.Message}");
            return null;
        }
    }

    /// <inheritdoc cref="Read(StorageObjectDefinition, SyncedStorageObject?)"/>
    public static IStorageObject? Read(StorageObjectDefinition definition, string? localJson)
    {
        try { return string.IsNullOrWhiteSpace(localJson) ? null : (IStorageObject?)SyncedStorageSerializer.Deserialize(definition.Type, localJson); }
        catch (JsonException exception)
        {
            CloudStorageLogger.Service.Warn($"Failed to deserialize local data for {definition.Key}. Error: {exception.Message}");
            return null;
        }
    }

    /// <summary>The record as it is from now on; null leaves everything as it was.</summary>
    /// <param name="localJson">What this device has; null when it has nothing.</param>
    public IStorageObject? Settle(string? localJson)
    {
        IStorageObject? settled = Read(Definition, localJson);
        long next = Math.Max(settled?.Sequence ?? 0, Remote?.Sequence + 1 ?? 0);
        string? held = CanonicalJson.ComputeAncestorHash(Read(Definition, Remote));
        if (Remote != null && (settled == null || !KeepsLocal))
        {
            settled = Merge(localJson, Remote.Data, "remote data");
            next = Remote.Sequence + 1;
            // This installation has never saved that content.
            if (settled != null) settled.InstallationId = null;
        }
        if (settled == null && localJson != null) return null;
        if (settled != null)
        {
            settled.Sequence = next;
            // Both sides know the backend's content now: whatever differs from it later was changed since.
            settled.AncestorHash = held ?? settled.AncestorHash;
        }
        if (Override == null) return settled;
        bool isLaidOn = settled != null && (string?)SyncedStorageSerializer.SerializeForRemote(settled)[OverrideMember] == Override.Token;
        if (isLaidOn) return settled;
        JObject data = new(Override.Data ?? []) { [OverrideMember] = Override.Token };
        if (Merge(settled == null ? null : SyncedStorageSerializer.SerializeForLocal(settled), data, "server override") is not { } imposed) return null;
        // An override counts as one write more.
        imposed.Sequence++;
        return imposed;
    }

    /// <summary>Damaged local data counts as none; what comes from the backend damaged changes nothing here.</summary>
    IStorageObject? Merge(string? localJson, JObject? data, string label)
    {
        try { return (IStorageObject?)SyncedStorageSerializer.DeserializeAndMerge(Definition.Type, localJson, data); }
        catch (JsonException exception)
        {
            CloudStorageLogger.Service.Warn(
                $"Failed to merge {label} for {Key} with potentially corrupted local data. Retrying with {label} only. Error: {exception.Message}");
        }
        try { return (IStorageObject?)SyncedStorageSerializer.DeserializeAndMerge(Definition.Type, null, data); }
        catch (JsonException exception)
        {
            CloudStorageLogger.Service.Warn($"{label} for {Key} is corrupted and cannot be deserialized. Preserving local data. Error: {exception.Message}");
            return null;
        }
    }
}
