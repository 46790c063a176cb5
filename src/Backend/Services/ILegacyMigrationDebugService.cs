namespace Quelto.Norvek.Services;

/// <summary>Lets a developer see, and try out, how players are brought over from an older id of their device. The device ids are secrets.</summary>
public interface ILegacyMigrationDebugService
{
    bool IsLegacyMigrationComplete { get; }

    /// <summary>What the settings name; empty for nothing.</summary>
    string ConfiguredLegacyMigratorClass { get; }

    string? CurrentDeviceId { get; }

    /// <summary>The old id that would be tried.</summary>
    string? SeededLegacyDeviceId { get; }

    LegacyMigrationDiagnostics? LastAttempt { get; }

    /// <summary>Says whether the migration is complete, from the next launch on. False when that went wrong, as for <see cref="SetLegacyDeviceId"/>.</summary>
    bool SetLegacyMigrationComplete(bool complete);

    bool SetLegacyDeviceId(string? deviceId);

    /// <summary>Gives the user to whom that device id leads; he is made when there is none.</summary>
    Task<string?> EnsureAccountForDeviceIdAsync(string deviceId, CancellationToken cancellationToken = default);

    /// <summary>The device's id when a launch found a session and the migration was still to come.</summary>
    string? StickyTransitionArmedFor { get; }

    /// <summary>The device's id for which the migration is over.</summary>
    string? StickyMigratedTo { get; }

    /// <summary>The old id that has yet to be taken off the account of <see cref="PendingUnlinkUserId"/>.</summary>
    string? PendingUnlinkLegacyId { get; }
    string? PendingUnlinkUserId { get; }

    /// <summary>An old id that could not be taken off its account.</summary>
    string? AbandonedUnlinkLegacyId { get; }

    /// <summary>All ids by which devices sign in to the player's account.</summary>
    Task<IReadOnlyList<string>> GetLinkedDeviceIdsAsync(CancellationToken cancellationToken = default);
}
