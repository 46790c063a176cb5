/*
 * Serves a player's saved objects and guards each change to them with the master lock. Writes and
 * deletes read the lock through ReadLock, then ask MayWrite; a refused caller gets the lock's
 * state back and has to synchronise first. Reads need neither, and the public one may reach other
 * players' objects. The lock is read afresh in each call, so nothing is kept between calls here.
 */
using Grpc.Core;
using LocalServer.Calls;
using PutStatus = Norvek.Protobuf.SyncedStoragePutObjectsAtomicResp.Types.PutObjectsStatus;

namespace LocalServer.Storage;

/// <summary>Reads and writes of saved objects.</summary>
sealed partial class StorageService(Call call) : Wire.SyncedStorage.SyncedStorageBase
{
    public override Task<Wire.SyncedStoragePutObjectResp> SyncedStoragePutObject(Wire.SyncedStoragePutObjectReq request, ServerCallContext context)
    {
        if (request.Object == null) throw new Refusal(StatusCode.InvalidArgument, "no object");
        // One object takes the same path as many, so both calls keep the same rules.
        Wire.SyncedStoragePutObjectsAtomicResp all = Put(request.InstallationId, [request.Object]);
        // The status is cast by number, so the two enums must keep equal values for equal
        // meanings.
        return Task.FromResult(new Wire.SyncedStoragePutObjectResp
        {
            Status = (Wire.SyncedStoragePutObjectResp.Types.PutObjectStatus)all.Status,
            SyncStatus = all.SyncStatus,
        });
    }

    public override Task<Wire.SyncedStoragePutObjectsAtomicResp> SyncedStoragePutObjectsAtomic(
        Wire.SyncedStoragePutObjectsAtomicReq request, ServerCallContext context) => Task.FromResult(Put(request.InstallationId, request.Objects));

    /// <summary>
    /// All or nothing. A sequence has to be greater than the one that is held, also after a takeover: by that the game tells its
    /// own last write from another installation's.
    /// </summary>
    Wire.SyncedStoragePutObjectsAtomicResp Put(string installation, IReadOnlyList<Wire.SyncedStorageObject> objects)
    {
        MasterLock state = ReadLock(installation);
        // This can name the caller as master although the write is refused below, when a new
        // override waits or the installation hasn't been met.
        Wire.SyncedStoragePutObjectsAtomicResp response = new() { SyncStatus = state.StatusFor(installation) };
        if (!MayWrite(state, installation))
        {
            response.Status = PutStatus.SyncRequired;
            return response;
        }
        // Every object is checked before the first is stored, which makes it all or nothing. With
        // 4 held, a 4 is refused and reported as 4, while a 5 passes. A key without a row passes
        // with any sequence, and Store raises 0 to 1.
        foreach (Wire.SyncedStorageObject saved in objects)
            if (SavedObject.Find(call, call.User, saved.Key) is { } held && saved.Sequence <= held.Sequence)
                response.SequenceMismatches[saved.Key] = held.Sequence;
        if (response.SequenceMismatches.Count > 0) response.Status = PutStatus.SequenceOutOfOrder;
        else foreach (Wire.SyncedStorageObject saved in objects) SavedObject.Store(call, saved);
        return response;
    }

    public override Task<Wire.SyncedStorageDeleteObjectsResp> SyncedStorageDeleteObjects(
        Wire.SyncedStorageDeleteObjectsReq request, ServerCallContext context)
    {
        // A caller that may not write deletes nothing and gets Success false. Keys that don't
        // exist are no failure.
        MasterLock state = ReadLock(request.InstallationId);
        bool mayWrite = MayWrite(state, request.InstallationId);
        if (mayWrite) foreach (string key in request.Keys) SavedObject.Delete(call, key);
        return Task.FromResult(new Wire.SyncedStorageDeleteObjectsResp { Success = mayWrite, SyncStatus = state.StatusFor(request.InstallationId) });
    }

    /// <summary>
    /// An empty id has to be refused here: Master and Syncing are empty when there is none, so it
    /// would pass for the master, or for the one that is synchronising.
    /// </summary>
    MasterLock ReadLock(string installation) =>
        installation.Length == 0 ? throw new Refusal(StatusCode.InvalidArgument, "no installation id") : MasterLock.Read(call);

    /// <summary>
    /// Even the master's own open sync stops ordinary writes; they would change objects that
    /// CompleteSync is about to replace. Overrides that were handed out no longer count.
    /// </summary>
    bool MayWrite(MasterLock state, string installation) =>
        state.Master == installation && state.Syncing.Length == 0 && !Overrides.HasNew(call) && HasMet(installation);

    /// <summary>This server may have been restored from an older copy: only the device can tell what is missing, and a write may hold less.</summary>
    bool HasMet(string installation) => call.Find<bool>(
        "SELECT EXISTS (SELECT 1 FROM metInstallations WHERE user = @User AND installation = @installation)", new { call.User, installation });

    public override Task<Wire.SyncedStorageGetObjectsResp> SyncedStorageGetObjects(Wire.SyncedStorageGetObjectsReq request, ServerCallContext context)
    {
        Wire.SyncedStorageGetObjectsResp response = new();
        foreach (string key in request.Keys)
            if (SavedObject.Find(call, call.User, key) is { } saved)
                response.Objects[key] = saved.Show();
        return Task.FromResult(response);
    }

    /// <summary>
    /// Ids whose key isn't in PublicKeys are left out just like objects that don't exist, so the
    /// answer doesn't tell the two apart. With the default empty set nothing is returned.
    /// </summary>
    public override Task<Wire.SyncedStorageGetObjectsPublicResp> SyncedStorageGetObjectsPublic(
        Wire.SyncedStorageGetObjectsPublicReq request, ServerCallContext context)
    {
        Wire.SyncedStorageGetObjectsPublicResp response = new();
        foreach (Wire.UserObjectId id in request.Ids.Where(id => call.Options.PublicKeys.Contains(id.Key)))
            if (SavedObject.Find(call, id.UserId, id.Key) is { } saved)
                response.Objects.Add(new Wire.UserObject { Id = id, Data = saved.Content });
        return Task.FromResult(response);
    }
}
