namespace Quelto.Norvek.Storage;

// The first four have the numbers of the wire. Of a player's installations one is the master: only that one may write.

/// <summary>How a write ended. Out of order: another one has taken its number. Sync required: another installation is the master.</summary>
public enum PutObjectStatus { Success, SequenceOutOfOrder, SyncRequired }

/// <summary>What an installation has to do before it may write.</summary>
public enum SynchronizeStatus { AlreadyMaster, AlreadyMasterApplyOverrides, DeviceBecomingMaster, OtherDeviceSyncing }

public enum CompleteSyncStatus { Success, FailureOverrideTokenMismatch, FailureNotSyncing }
public enum SyncLockStatus { Master, NotMaster, Syncing }

/// <summary>Where a loaded object comes from.</summary>
public enum LoadStatus
{
    Success, LocalCorruptedRecoveredFromRemote, LocalCorruptedRemoteFailedUsingDefault, NoDataUsingDefault, RemoteFailedUsingLocal, UnrecoverableLocalError,
}

/// <summary>How far a save has come. The first three and <see cref="Skipped"/>, which found nothing new, are good.</summary>
public enum FlushStatus { Success, SuccessLocalOnly, SuccessAfterSync, LocalSavedRemoteFailed, SequenceOutOfOrder, Skipped, Failed }
