using Newtonsoft.Json.Linq;

namespace Quelto.Norvek.Storage;

/// <summary>An object as the backend keeps it.</summary>
public sealed class SyncedStorageObject
{
    public string Key { get; set; } = "";
    public long Sequence { get; set; }
    public JObject? Data { get; set; }
    public long UpdatedAtUnix { get; set; }
}

/// <summary>Content that the backend lays over a record, as support does with a gift. The token goes back once it is applied.</summary>
public sealed class OverrideObject
{
    public string Key { get; set; } = "";
    public string Token { get; set; } = "";
    public JObject? Data { get; set; }
}

/// <summary>Names an object of another player.</summary>
public sealed class UserObjectId
{
    public string UserId { get; set; } = "";
    public string Key { get; set; } = "";
}

/// <summary>An object of another player.</summary>
public sealed class UserObject
{
    public UserObjectId? Id { get; set; }
    public JObject? Data { get; set; }
}

/// <summary>What the backend says of an object without sending it.</summary>
public sealed class ObjectMetadata
{
    public long Sequence { get; set; }

    /// <summary>An override waits for this key.</summary>
    public bool Override { get; set; }
}

/// <summary>Which of the player's installations may write.</summary>
public sealed class SyncStatus
{
    public SyncLockStatus LockStatus { get; set; }
    public string MasterInstallationId { get; set; } = "";
}

/// <summary>Another installation synchronises, until that second at the latest.</summary>
public sealed class ActiveSyncData
{
    public string SyncingInstallationId { get; set; } = "";
    public int DeadlineUnix { get; set; }
}
