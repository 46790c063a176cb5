/*
 * Moves the right to write a player's saved game from one installation to another in two calls.
 * Synchronize answers what the server holds and, where a takeover or waiting overrides call for
 * it, opens a sync with a deadline. CompleteSync then stores the merged objects, drops the
 * overrides the game has used and makes that installation the master. Between the calls the state
 * lives in the player's row of masters, and ordinary writes are refused.
 */
using Grpc.Core;
using CompleteStatus = Norvek.Protobuf.SyncedStorageCompleteSyncResp.Types.CompleteSyncStatus;
using SyncAnswer = Norvek.Protobuf.SyncedStorageSynchronizeResp.Types.SynchronizeStatus;

namespace LocalServer.Storage;

/// <summary>How an installation becomes the one that may write.</summary>
sealed partial class StorageService
{
    /// <summary>Who asks again, because the answer was lost, gets the same one.</summary>
    public override Task<Wire.SyncedStorageSynchronizeResp> SyncedStorageSynchronize(Wire.SyncedStorageSynchronizeReq request, ServerCallContext context)
    {
        string installation = request.InstallationId;
        MasterLock state = ReadLock(installation);
        // Recorded whatever the answer will be, since MayWrite refuses an installation that isn't
        // in this table, even the master.
        call.Run("INSERT OR IGNORE INTO metInstallations (user, installation) VALUES (@User, @installation)", new { call.User, installation });
        Wire.SyncedStorageSynchronizeResp response = new();
        foreach (SavedObject held in SavedObject.All(call)) response.Metadata[held.Key] = new() { Sequence = held.Sequence };
        string[] imposed = [.. Overrides.Keys(call)];
        foreach (string key in imposed)
        {
            // An override may wait for a key that has no saved object; its entry then shows
            // sequence 0, below any stored one.
            if (!response.Metadata.ContainsKey(key)) response.Metadata[key] = new();
            response.Metadata[key].Override = true;
        }

        if (state.Syncing.Length > 0 && state.Syncing != installation)
        {
            response.SyncStatus = SyncAnswer.OtherDeviceSyncing;
            response.OtherDeviceSyncingData = new() { ActiveSyncData = state.ActiveSync };
        }
        else if (state.Master != installation)
        {
            response.SyncStatus = SyncAnswer.DeviceBecomingMaster;
            response.DeviceBecomingMasterData = new();
            foreach (SavedObject held in SavedObject.All(call)) response.DeviceBecomingMasterData.Objects[held.Key] = held.Show();
            Overrides.HandOut(call, response.DeviceBecomingMasterData.ServerOverrides);
            // A repeated request gets here again, as Master changes only in EndSync, and moves the
            // deadline on.
            state.BeginSync(call, installation);
        }
        else if (imposed.Length > 0)
        {
            response.SyncStatus = SyncAnswer.AlreadyMasterApplyOverrides;
            response.AlreadyMasterApplyOverridesData = new();
            Overrides.HandOut(call, response.AlreadyMasterApplyOverridesData.ServerOverrides);
            state.BeginSync(call, installation);
        }
        return Task.FromResult(response);
    }

    public override Task<Wire.SyncedStorageCompleteSyncResp> SyncedStorageCompleteSync(Wire.SyncedStorageCompleteSyncReq request, ServerCallContext context)
    {
        MasterLock state = ReadLock(request.InstallationId);
        // One stale token fails the whole call before anything is stored, and the sync stays open
        // until its deadline. No tokens at all pass.
        CompleteStatus status = state.Syncing != request.InstallationId ? CompleteStatus.FailureNotSyncing
            : !request.OverrideTokens.All(taken => Overrides.IsPending(call, taken.Key, taken.Value)) ? CompleteStatus.FailureOverrideTokenMismatch
            : CompleteStatus.Success;
        if (status == CompleteStatus.Success)
        {
            foreach (Wire.SyncedStorageObject saved in request.Objects)
            {
                // Equal sequences are stored here, unlike in Put: with 7 held, 6 is skipped, while
                // 7 and 8 replace it. Without a held object the comparison with null is false, so
                // the new one is stored.
                bool isOutdated = SavedObject.Find(call, call.User, saved.Key)?.Sequence > saved.Sequence;
                if (!isOutdated) SavedObject.Store(call, saved);
            }
            foreach (string key in request.OverrideTokens.Keys) Overrides.Remove(call, key);
            state.EndSync(call);
        }
        return Task.FromResult(new Wire.SyncedStorageCompleteSyncResp { Status = status, SyncStatus = state.StatusFor(request.InstallationId) });
    }
}
