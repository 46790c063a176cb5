using Quelto.Norvek.Internal;

namespace Quelto.Norvek;

/// <summary>Knows by which id the device signed in before, and remembers whether its player has been taken over from there.</summary>
public interface ILegacyDeviceMigrator
{
    bool IsMigrationComplete { get; }
    void SetMigrationComplete(bool complete);

    /// <summary>Null when there is nothing to take over.</summary>
    string? GetLegacyDeviceId();

    /// <summary>Puts an id of a developer's choice in place of the real one; null ends that.</summary>
    void SetLegacyDeviceId(string? deviceId);

    Task<LegacyMigrationChoice> ResolveConflictAsync(LegacyAccountConflict conflict, CancellationToken cancellationToken);
    void OnMigrationFinished(LegacyMigrationResult result);
}

/// <summary>Holds the game's own migrator, for players of versions that signed in by ids which nobody else knows.</summary>
public static class LegacyDeviceMigratorRegistry
{
    public static ILegacyDeviceMigrator? Migrator { get; internal set; }

    public static void Register(ILegacyDeviceMigrator? migrator) => Migrator = RegisteredHook.Replace(Migrator, migrator);
}
