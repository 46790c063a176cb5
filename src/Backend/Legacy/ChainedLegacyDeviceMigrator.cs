using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>
/// Asks two migrators, one in each attempt: first the client's own, then the game's, for players whose old ids only the game knows.
/// </summary>
sealed class ChainedLegacyDeviceMigrator(ILegacyDeviceMigrator first, ILegacyDeviceMigrator second) : ILegacyDeviceMigrator
{
    /// <summary>The one that gave the id of this attempt.</summary>
    public ILegacyDeviceMigrator? Active { get; private set; }

    public bool IsMigrationComplete => Active != null ? IsComplete(Active) : IsComplete(first) && IsComplete(second);

    static LogCategory Log => NorvekLogger.Auth;

    /// <summary>The client's own alone when the game has none. An error when the settings name one that nobody has registered.</summary>
    public static ILegacyDeviceMigrator Compose(INorvekSettings settings, StickyIdDeviceMigrator builtIn, out string? error)
    {
        ILegacyDeviceMigrator? own = LegacyDeviceMigratorRegistry.Migrator;
        error = own != null || string.IsNullOrEmpty(settings.LegacyDeviceMigratorClass)
            ? null
            : $"LegacyDeviceMigratorClass '{settings.LegacyDeviceMigratorClass}' is set but no migrator was registered for the player build. " +
                "Ensure codegen ran, or call LegacyDeviceMigratorRegistry.Register before the backend package starts.";
        return own == null ? builtIn : new ChainedLegacyDeviceMigrator(builtIn, own);
    }

    public string? GetLegacyDeviceId()
    {
        foreach (ILegacyDeviceMigrator member in (ILegacyDeviceMigrator[])[first, second])
        {
            try
            {
                if (IsComplete(member) || member.GetLegacyDeviceId() is not { Length: > 0 } id) continue;
                Active = member;
                return id;
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Legacy device migrator '{member.GetType().FullName}' threw while resolving its legacy device id; skipping it for this attempt.");
            }
        }
        Active = null;
        return null;
    }

    /// <summary>Sets the game's migrator only: the client's own notes by itself how an attempt has ended.</summary>
    public void SetMigrationComplete(bool complete)
    {
        try { second.SetMigrationComplete(complete); }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Legacy device migrator '{second.GetType().FullName}' threw from SetMigrationComplete({complete}).");
        }
    }

    public void SetLegacyDeviceId(string? deviceId) => second.SetLegacyDeviceId(deviceId);

    public Task<LegacyMigrationChoice> ResolveConflictAsync(LegacyAccountConflict conflict, CancellationToken cancellationToken) =>
        (Active ?? first).ResolveConflictAsync(conflict, cancellationToken);

    public void OnMigrationFinished(LegacyMigrationResult result) => (Active ?? first).OnMigrationFinished(result);

    static bool IsComplete(ILegacyDeviceMigrator member)
    {
        try { return member.IsMigrationComplete; }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Legacy device migrator '{member.GetType().FullName}' threw reading IsMigrationComplete; treating it as not migrated.");
            return false;
        }
    }
}
