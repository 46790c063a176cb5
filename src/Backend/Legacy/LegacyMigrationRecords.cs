namespace Quelto.Norvek;

/// <summary>How moving a player from an older id of his device to the present one went.</summary>
public enum LegacyMigrationResult
{
    NotNeeded, Migrated, AlreadyMigrated, Aborted, Failed,
    /// <summary>The present id leads to an account that could not be put into the player's.</summary>
    BlockedByDeviceIdOwner,
}

/// <summary>Why a decision is needed: the account that is signed in has the device's present id but not the old one, or neither.</summary>
public enum LegacyAccountConflictReason { DeviceIdOwnedByAnotherAccount, LegacyAccountNotActive }

public enum LegacyMigrationChoice { Abort, KeepLegacyAccount, KeepActiveAccount }

/// <summary>An older id of the device leads to another account than the one that is signed in. Tokens and device ids are secrets.</summary>
public sealed record LegacyAccountConflict(
    AccountSide ActiveAccount, AccountSide LegacyAccount, string ActiveAccountSessionToken, string LegacyAccountSessionToken, string LegacyDeviceId,
    string DeviceId, LegacyAccountConflictReason Reason);

/// <summary>One attempt, for developers. The device ids in it are secrets.</summary>
/// <param name="AbsorbedDeviceOwnerUserId">Whose account had the present id and was put into the player's.</param>
public sealed record LegacyMigrationDiagnostics(
    LegacyMigrationResult Result, string? LegacyDeviceId, string? DeviceId, LegacyAccountConflictReason? ConflictReason = null,
    LegacyMigrationChoice? Choice = null, string? ActiveUserId = null, string? LegacyUserId = null, string? FailureMessage = null,
    string? AbsorbedDeviceOwnerUserId = null);
