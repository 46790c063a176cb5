namespace Quelto.Norvek.Storage;

/// <summary>The backend is always right.</summary>
public sealed class RemoteConflictResolver : IConflictResolver
{
    public Task<ConflictResolution> Resolve(IReadOnlyList<ConflictInfo> conflicts, CancellationToken cancellationToken) =>
        Task.FromResult(ConflictResolution.UseRemote);
}

/// <summary>This device is always right.</summary>
public sealed class LocalConflictResolver : IConflictResolver
{
    public Task<ConflictResolution> Resolve(IReadOnlyList<ConflictInfo> conflicts, CancellationToken cancellationToken) =>
        Task.FromResult(ConflictResolution.UseLocal);
}
