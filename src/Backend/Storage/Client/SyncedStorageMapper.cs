using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.Storage;

/// <summary>Stored objects from the wire and to it.</summary>
static class SyncedStorageMapper
{
    public static Wire.SyncedStorageObject MapObject(SyncedStorageObject source) => new()
    {
        Key = source.Key,
        Sequence = source.Sequence,
        Data = source.Data == null ? null : ProtobufExtensions.StructFromJObject(source.Data),
    };

    public static SyncedStorageObject MapObject(Wire.SyncedStorageObject source) => new()
    {
        Key = source.Key,
        Sequence = source.Sequence,
        Data = source.Data == null ? null : ProtobufExtensions.JObjectFromStruct(source.Data),
        UpdatedAtUnix = source.UpdatedAtUnix,
    };

    static OverrideObject MapOverride(Wire.SyncedStorageOverrideObject source) => new()
    {
        Key = source.Key,
        Token = source.Token,
        Data = source.Data == null ? null : ProtobufExtensions.JObjectFromStruct(source.Data),
    };

    public static UserObject MapUserObject(Wire.UserObject source) => new()
    {
        Id = source.Id == null ? null : new() { UserId = source.Id.UserId, Key = source.Id.Key },
        Data = ProtobufExtensions.JObjectFromStruct(source.Data),
    };

    [return: NotNullIfNotNull(nameof(source))]
    public static SyncStatus? MapStatus(Wire.SyncStatus? source) => source == null ? null : new()
    {
        LockStatus = Known<SyncLockStatus>((int)source.LockStatus, "lock"),
        MasterInstallationId = source.MasterInstallationId,
    };

    public static PutObjectResult MapPut(Wire.SyncedStoragePutObjectResp source) => new()
    {
        Status = Known<PutObjectStatus>((int)source.Status, "put object"),
        SyncStatus = MapStatus(source.SyncStatus),
    };

    public static PutObjectsAtomicResult MapPuts(Wire.SyncedStoragePutObjectsAtomicResp source) => new()
    {
        Status = Known<PutObjectStatus>((int)source.Status, "put object"),
        SyncStatus = MapStatus(source.SyncStatus),
        SequenceMismatches = new(source.SequenceMismatches),
    };

    public static GetObjectsResult MapObjects(Wire.SyncedStorageGetObjectsResp source) => new() { Objects = Map(source.Objects, MapObject) };

    public static SynchronizeResult MapSynchronize(Wire.SyncedStorageSynchronizeResp source)
    {
        SynchronizeResult result = new()
        {
            Status = Known<SynchronizeStatus>((int)source.SyncStatus, "synchronize"),
            Metadata = Map(source.Metadata, static held => new ObjectMetadata { Sequence = held.Sequence, Override = held.Override }),
        };
        if (result.Status == SynchronizeStatus.AlreadyMasterApplyOverrides && source.AlreadyMasterApplyOverridesData is { } imposed)
            result.ServerOverrides = Map(imposed.ServerOverrides, MapOverride);
        if (result.Status == SynchronizeStatus.DeviceBecomingMaster && source.DeviceBecomingMasterData is { } all)
            (result.Objects, result.ServerOverrides) = (Map(all.Objects, MapObject), Map(all.ServerOverrides, MapOverride));
        if (result.Status == SynchronizeStatus.OtherDeviceSyncing && source.OtherDeviceSyncingData?.ActiveSyncData is { } other)
            result.ActiveSyncData = new() { SyncingInstallationId = other.SyncingInstallationId, DeadlineUnix = other.DeadlineUnix };
        return result;
    }

    /// <summary>A wrong guess at an answer that this version doesn't know could cost the player his progress.</summary>
    public static T Known<T>(int status, string what) where T : struct, Enum => Enum.IsDefined(typeof(T), status)
        ? (T)(object)status
        : throw new ArgumentOutOfRangeException(nameof(status), status, $"Unknown {what} status");

    static Dictionary<string, TTo> Map<TFrom, TTo>(IEnumerable<KeyValuePair<string, TFrom>> source, Func<TFrom, TTo> map) =>
        source.ToDictionary(static entry => entry.Key, entry => map(entry.Value));
}
