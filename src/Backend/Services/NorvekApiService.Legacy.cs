using Quelto.Identity;

namespace Quelto.Norvek.Internal;

// What developers see and set of players with an older device id. Each look makes the migrators anew, as the next launch will.
public sealed partial class NorvekApiService
{
    public bool IsLegacyMigrationComplete => Read(static migrator => migrator.IsMigrationComplete, "IsMigrationComplete");
    public string ConfiguredLegacyMigratorClass => settings.LegacyDeviceMigratorClass ?? "";
    public string? CurrentDeviceId => identityService.GetDeviceId(settings);
    public string? SeededLegacyDeviceId => Read(static migrator => migrator.GetLegacyDeviceId(), "the legacy device id");
    public LegacyMigrationDiagnostics? LastAttempt => authHandler.LastLegacyMigrationAttempt;
    public string? StickyTransitionArmedFor => StickyIdDeviceMigrator.TransitionArmedFor;
    public string? StickyMigratedTo => StickyIdDeviceMigrator.MigratedTo;
    public string? PendingUnlinkLegacyId => StickyIdDeviceMigrator.PendingUnlinkLegacyId;
    public string? PendingUnlinkUserId => StickyIdDeviceMigrator.PendingUnlinkUserId;
    public string? AbandonedUnlinkLegacyId => StickyIdDeviceMigrator.AbandonedUnlink;

    public bool SetLegacyMigrationComplete(bool complete) =>
        Change(migrator => migrator.SetMigrationComplete(complete), nameof(ILegacyDeviceMigrator.SetMigrationComplete), $"Migration-complete flag set to {complete}");

    public bool SetLegacyDeviceId(string? deviceId) => Change(migrator => migrator.SetLegacyDeviceId(deviceId),
        nameof(ILegacyDeviceMigrator.SetLegacyDeviceId), $"Legacy device id seeded with '{NorvekLogger.Shorten(deviceId)}'");

    public async Task<string?> EnsureAccountForDeviceIdAsync(string deviceId, CancellationToken cancellationToken = default)
    {
        if (string.IsNullOrWhiteSpace(deviceId)) throw new ArgumentException("Device id cannot be null or empty.", nameof(deviceId));
        Session session = await norvekApiClient.AuthenticateDeviceAsync(deviceId, identityService.GetQueltoId(), cancellationToken);
        NorvekLogger.Auth.Info($"[Debug] Device id '{NorvekLogger.Shorten(deviceId)}' resolves to user '{session.UserId}'.");
        return session.UserId;
    }

    public async Task<IReadOnlyList<string>> GetLinkedDeviceIdsAsync(CancellationToken cancellationToken = default)
    {
        if (!accountClient.IsReady) return [];
        Account account = await accountClient.GetAccountAsync(cancellationToken);
        return [.. (account.Devices ?? []).Select(static device => device.Id).OfType<string>().Where(static id => id != "")];
    }

    ILegacyDeviceMigrator Compose(out string? error) =>
        ChainedLegacyDeviceMigrator.Compose(settings, new StickyIdDeviceMigrator(identityService, settings), out error);

    T? Read<T>(Func<ILegacyDeviceMigrator, T> read, string what)
    {
        try { return read(Compose(out _)); }
        catch (Exception exception)
        {
            NorvekLogger.Auth.Warn($"[Debug] Migrator threw reading {what}: {exception.Message}");
            return default;
        }
    }

    bool Change(Action<ILegacyDeviceMigrator> change, string operation, string done)
    {
        ILegacyDeviceMigrator migrator = Compose(out string? error);
        if (error != null) NorvekLogger.Auth.Error("[Debug] Legacy migrator could not be loaded: " + error);
        try
        {
            change(migrator);
            NorvekLogger.Auth.Info($"[Debug] {done} via {migrator.GetType().Name}; takes effect on the next launch.");
            return true;
        }
        catch (Exception exception)
        {
            NorvekLogger.Auth.Exception(exception, $"[Debug] Migrator '{migrator.GetType().FullName}' threw from {operation}.");
            return false;
        }
    }
}
