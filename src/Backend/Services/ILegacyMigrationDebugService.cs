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

    string? StickyTransitionArmedFor { get; }
    string? StickyMigratedTo { get; }
    string? PendingUnlinkLegacyId { get; }
    string? PendingUnlinkUserId { get; }
    string? AbandonedUnlinkLegacyId { get; }

    /// <summary>All ids by which devices sign in to the player's account.</summary>
    Task<IReadOnlyList<string>> GetLinkedDeviceIdsAsync(CancellationToken cancellationToken = default);
}
