using System.Runtime.CompilerServices;
using Grpc.Core;
using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.SyncedStorage.SyncedStorageClient;

namespace Quelto.Norvek.Storage;

/// <inheritdoc cref="ISyncedStorageClient"/>
public sealed class GrpcSyncedStorageClient() : GrpcClient<Stub>(static channel => new(channel)), ISyncedStorageClient
{
    public async Task<PutObjectResult> PutObjectAsync(string installationId, SyncedStorageObject obj, CancellationToken cancellationToken = default)
    {
        RequireInstallation(installationId);
        ArgumentNullException.ThrowIfNull(obj);
        Wire.SyncedStoragePutObjectReq request = new() { InstallationId = installationId, Object = SyncedStorageMapper.MapObject(obj) };
        return SyncedStorageMapper.MapPut(await Ask(Rpc.SyncedStoragePutObjectAsync, request, cancellationToken));
    }

    public async Task<PutObjectsAtomicResult> PutObjectsAtomicAsync(
        string installationId, IEnumerable<SyncedStorageObject> objects, CancellationToken cancellationToken = default)
    {
        RequireInstallation(installationId);
        ArgumentNullException.ThrowIfNull(objects);
        Wire.SyncedStoragePutObjectsAtomicReq request = new() { InstallationId = installationId, Objects = { objects.Select(SyncedStorageMapper.MapObject) } };
        if (request.Objects.Count == 0) throw new ArgumentNullException(nameof(request.Objects), "Objects can not be empty");
        return SyncedStorageMapper.MapPuts(await Ask(Rpc.SyncedStoragePutObjectsAtomicAsync, request, cancellationToken));
    }

    public async Task<SyncedStorageObject?> GetObjectAsync(string key, CancellationToken cancellationToken = default, string? sessionToken = null)
    {
        RequireText(key, "Key", nameof(key));
        return (await GetObjectsAsync([key], cancellationToken, sessionToken).ConfigureAwait(false)).Objects.GetValueOrDefault(key);
    }

    public async Task<GetObjectsResult> GetObjectsAsync(IEnumerable<string> keys, CancellationToken cancellationToken = default, string? sessionToken = null)
    {
        if (keys == null) throw new ArgumentNullException(nameof(keys), "Keys can not be null");
        Wire.SyncedStorageGetObjectsReq request = new() { Keys = { keys } };
        RequireKeys(request.Keys);
        return SyncedStorageMapper.MapObjects(await Ask(Rpc.SyncedStorageGetObjectsAsync, request, cancellationToken, sessionToken));
    }

    public async Task<DeleteObjectsResult> DeleteObjectsAsync(string installationId, IEnumerable<string> keys, CancellationToken cancellationToken = default)
    {
        RequireInstallation(installationId);
        ArgumentNullException.ThrowIfNull(keys);
        Wire.SyncedStorageDeleteObjectsReq request = new() { InstallationId = installationId, Keys = { keys } };
        RequireKeys(request.Keys);
        Wire.SyncedStorageDeleteObjectsResp answer = await Ask(Rpc.SyncedStorageDeleteObjectsAsync, request, cancellationToken);
        return new() { Success = answer.Success, SyncStatus = SyncedStorageMapper.MapStatus(answer.SyncStatus) };
    }

    public async Task<UserObject?> GetUserObjectAsync(string userId, string key, CancellationToken cancellationToken = default)
    {
        RequireText(userId, "User ID", nameof(userId));
        RequireText(key, "Key", nameof(key));
        return (await GetPublic([new() { UserId = userId, Key = key }], cancellationToken).ConfigureAwait(false)).FirstOrDefault();
    }

    public async Task<Dictionary<string, List<UserObject>>> GetUserObjectsAsync(IEnumerable<UserObjectId?> ids, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(ids);
        Wire.UserObjectId[] wanted =
        [
            .. ids.Where(static id => !string.IsNullOrEmpty(id?.UserId) && !string.IsNullOrEmpty(id.Key))
                .Select(static id => new Wire.UserObjectId { UserId = id!.UserId, Key = id.Key }),
        ];
        if (wanted.Length == 0) return [];
        return (await GetPublic(wanted, cancellationToken).ConfigureAwait(false)).Where(static found => !string.IsNullOrEmpty(found.Id?.UserId))
            .GroupBy(static found => found.Id!.UserId).ToDictionary(static owner => owner.Key, static owner => owner.ToList());
    }

    public async Task<SynchronizeResult> SynchronizeAsync(string installationId, CancellationToken cancellationToken = default)
    {
        RequireInstallation(installationId);
        return SyncedStorageMapper.MapSynchronize(
            await Ask(Rpc.SyncedStorageSynchronizeAsync, new Wire.SyncedStorageSynchronizeReq { InstallationId = installationId }, cancellationToken));
    }

    public async Task<CompleteSyncResult> CompleteSyncAsync(
        string installationId, IReadOnlyDictionary<string, string> overrideTokens, IEnumerable<SyncedStorageObject> objects,
        CancellationToken cancellationToken = default)
    {
        RequireInstallation(installationId);
        ArgumentNullException.ThrowIfNull(overrideTokens);
        ArgumentNullException.ThrowIfNull(objects);
        Wire.SyncedStorageCompleteSyncReq request = new() { InstallationId = installationId, Objects = { objects.Select(SyncedStorageMapper.MapObject) } };
        foreach ((string key, string token) in overrideTokens) request.OverrideTokens[key] = token;
        Wire.SyncedStorageCompleteSyncResp answer = await Ask(Rpc.SyncedStorageCompleteSyncAsync, request, cancellationToken);
        return new()
        {
            Status = SyncedStorageMapper.Known<CompleteSyncStatus>((int)answer.Status, "complete sync"),
            SyncStatus = SyncedStorageMapper.MapStatus(answer.SyncStatus),
        };
    }

    async Task<IEnumerable<UserObject>> GetPublic(IEnumerable<Wire.UserObjectId> ids, CancellationToken cancellationToken) =>
        (await Ask(Rpc.SyncedStorageGetObjectsPublicAsync, new Wire.SyncedStorageGetObjectsPublicReq { Ids = { ids } }, cancellationToken)).Objects
            .Select(SyncedStorageMapper.MapUserObject);

    /// <summary>Answers can be large: they are turned into objects away from the main thread.</summary>
    ConfiguredTaskAwaitable<TResponse> Ask<TRequest, TResponse>(
        Func<TRequest, CallOptions, AsyncUnaryCall<TResponse>> method, TRequest request, CancellationToken cancellationToken, string? sessionToken = null) =>
        AnswerOf(method(request, new(UserHeaders(sessionToken), cancellationToken: cancellationToken)), cancellationToken).ConfigureAwait(false);

    static void RequireInstallation(string installationId) => Require(installationId, "Installation ID", nameof(installationId));

    static void RequireText(string value, string what, string parameter)
    {
        if (string.IsNullOrEmpty(value)) throw new ArgumentNullException(parameter, what + " cannot be null or empty");
    }

    static void RequireKeys(ICollection<string> keys)
    {
        if (keys.Count == 0) throw new ArgumentNullException(nameof(keys), "Keys can not be empty");
    }
}
