namespace Quelto.Norvek.Storage;

public enum ConflictResolution { UseLocal, UseRemote }

/// <summary>A record of which device and backend hold versions that don't follow from each other.</summary>
public sealed class ConflictInfo
{
    public string Key { get; init; } = "";
    public IStorageObject? LocalObject { get; init; }
    public IStorageObject? RemoteObject { get; init; }
    public long LocalSequence { get; init; }
    public long RemoteSequence { get; init; }
    public long RemoteUpdatedAtUnix { get; init; }
}

/// <summary>Decides once for a whole list of conflicts.</summary>
public interface IConflictResolver
{
    Task<ConflictResolution> Resolve(IReadOnlyList<ConflictInfo> conflicts, CancellationToken cancellationToken);
}
