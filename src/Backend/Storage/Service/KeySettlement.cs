using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quelto.Norvek.Storage;

/// <summary>Who has changed a record since device and backend last agreed on it.</summary>
enum Divergence
{
    /// <summary>Both hold the same.</summary>
    ContentIdentical,

    /// <summary>Another device has, this one hasn't.</summary>
    AncestorFastForward,

    /// <summary>This device has, nobody else.</summary>
    RemoteUnchangedSinceAncestor,

    /// <summary>Both, or nobody knows.</summary>
    BothChanged,
}

enum SettleMode
{
    TakeRemote,
    KeepLocal,

    /// <summary>Takes the backend's copy only while this device has nothing that would be lost with its own.</summary>
    FastForward,
}

/// <summary>
/// What becomes of one record when device and backend meet. It works on texts alone, so it can be done on any thread, and again when the game has changed the
/// record meanwhile.
/// </summary>
sealed record KeySettlement(StorageObjectDefinition Definition, SettleMode Mode, SyncedStorageObject? Remote, OverrideObject? Override)
{
    string Key => Definition.Key;

    public static Divergence Compare(RecordText local, string remoteHash) =>
        local.ContentHash == remoteHash ? Divergence.ContentIdentical
        : local.IsUnchangedSinceAncestor ? Divergence.AncestorFastForward
        : local.AncestorHash == remoteHash ? Divergence.RemoteUnchangedSinceAncestor
        : Divergence.BothChanged;

    /// <summary>The hash of the backend's content as this version of the game understands it; null when it can't read it.</summary>
    public static string? HashOf(StorageObjectDefinition definition, JObject? data)
    {
        try { return CanonicalJson.ComputeAncestorHash((IStorageObject?)SyncedStorageSerializer.Deserialize(definition.Type, data)); }
        catch (JsonException exception)
        {
            CloudStorageLogger.Service.Warn($"Cannot deserialize remote payload for {definition.Key}. Error: {exception.Message}");
            return null;
        }
    }

    /// <summary>The record as it is from now on; null leaves everything as it was.</summary>
    /// <param name="localJson">What this device has; null when it has nothing.</param>
    public IStorageObject? Settle(string? localJson)
    {
        IStorageObject? local = Read(localJson);
        bool keepsLocal = !Definition.LocalOnly && (Mode == SettleMode.KeepLocal || Mode == SettleMode.FastForward && !IsFastForward(local));
        if (keepsLocal && local == null && !string.IsNullOrWhiteSpace(localJson))
        {
            CloudStorageLogger.Service.Warn($"Failed to deserialize local data for {Key}; preserving on-disk state and skipping.");
            return null;
        }
        RecordText? before = local == null ? null : new(local);
        IStorageObject? settled = local;
        JObject? taken = keepsLocal && local != null ? null : Remote?.Data;
        if (taken != null)
        {
            settled = Merge(localJson, taken, "remote data");
            if (settled == null) return null;
        }
        if (settled != null && Remote != null) settled.Sequence = Remote.Sequence + 1;
        if (Override != null)
        {
            settled = Merge(settled == null ? localJson : SyncedStorageSerializer.SerializeForLocal(settled), Override.Data, "server override");
            if (settled == null) return null;
            settled.Sequence++;
        }
        if (settled != null && (taken ?? Override?.Data) != null) settled.AncestorHash = AncestorOf(settled, before, taken);
        return settled;
    }

    bool IsFastForward(IStorageObject? local) => local != null && HashOf(Definition, Remote?.Data) is { } remoteHash
        && Compare(new(local), remoteHash) is Divergence.ContentIdentical or Divergence.AncestorFastForward;

    /// <summary>What the backend will know: of a device that had changes of its own, only that which came from there.</summary>
    string? AncestorOf(IStorageObject settled, RecordText? before, JObject? taken)
    {
        if (before?.IsUnchangedSinceAncestor == true) return CanonicalJson.ComputeAncestorHash(settled);
        if (taken == null) return before?.AncestorHash;
        JObject held = (JObject)taken.DeepClone();
        foreach (JProperty member in Override?.Data?.Properties() ?? []) held[member.Name] = member.Value.DeepClone();
        return HashOf(Definition, held) ?? CanonicalJson.ComputeAncestorHash(settled);
    }

    /// <summary>Null when there is nothing, or nothing that can be read.</summary>
    public IStorageObject? Read(string? localJson)
    {
        try { return string.IsNullOrWhiteSpace(localJson) ? null : (IStorageObject?)SyncedStorageSerializer.Deserialize(Definition.Type, localJson); }
        catch (JsonException) { return null; }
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
