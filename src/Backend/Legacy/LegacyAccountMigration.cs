using Quelto.Identity;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>
/// Brings a player whose account is known by an older id of his device over to the present one, as a part of his sign-in. What fails is tried again at the
/// next launch.
/// </summary>
sealed partial class LegacyAccountMigration(INorvekServer server, INorvekSettings settings, IIdentityService identityService)
{
    readonly StickyIdDeviceMigrator _builtInMigrator = new(identityService, settings);
    ILegacyDeviceMigrator? _migrator;
    string? _legacyDeviceId;
    bool _legacyDeviceIdResolved, _migrationVerified;
    // What is known of the attempt that runs.
    LegacyMigrationDiagnostics _attempt = new(LegacyMigrationResult.NotNeeded, null, null);

    /// <summary>Null before the first one.</summary>
    public LegacyMigrationDiagnostics? LastAttempt { get; private set; }

    public bool IsPending => !_migrationVerified && !IsMigrationComplete && LegacyDeviceId != null;

    static LogCategory Log => NorvekLogger.Auth;

    ILegacyDeviceMigrator Migrator
    {
        get
        {
            if (_migrator != null) return _migrator;
            _migrator = ChainedLegacyDeviceMigrator.Compose(settings, _builtInMigrator, out string? error);
            if (error != null)
            {
                Log.Error($"Configured legacy device migrator could not be loaded: {error} Only the built-in sticky-id transition will run; " +
                    "returning players of the previous stack will authenticate onto a new account.");
            }
            return _migrator;
        }
    }

    string MigratorName => Migrator.GetType().FullName!;

    bool IsMigrationComplete
    {
        get
        {
            try { return Migrator.IsMigrationComplete; }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Legacy device migrator '{MigratorName}' threw reading IsMigrationComplete; treating this device as not migrated.");
                return false;
            }
        }
    }

    string? LegacyDeviceId
    {
        get
        {
            if (_legacyDeviceIdResolved) return _legacyDeviceId;
            _legacyDeviceIdResolved = true;
            try { _legacyDeviceId = Migrator.GetLegacyDeviceId() is { Length: > 0 } id ? id : null; }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Legacy device migrator '{MigratorName}' threw while reading the legacy device id; treating this device as having none.");
            }
            return _legacyDeviceId;
        }
    }

    public void NoteLaunch(bool hasStoredSession) => _builtInMigrator.NoteLaunch(hasStoredSession);

    /// <summary>The old id must not bring back the account that the player leaves.</summary>
    public void NoteLogout() => _builtInMigrator.NoteLogout();

    /// <summary>Signs the device in by its old id.</summary>
    Task<Session> AuthenticateAsync(INorvekApiClient client, CancellationToken token) =>
        client.AuthenticateDeviceAsync(LegacyDeviceId!, identityService.GetQueltoId(), token);

    /// <summary>Gives the session with which the player goes on. Of failures only a cancellation gets out.</summary>
    /// <param name="session">The player's, already in force.</param>
    /// <param name="adopt">Puts another one in its place.</param>
    /// <param name="token">Ends it.</param>
    public async Task<Session> MigrateAsync(Session session, Action<Session> adopt, CancellationToken token)
    {
        _attempt = new(LegacyMigrationResult.NotNeeded, LegacyDeviceId, identityService.GetDeviceId(settings));
        try
        {
            if (string.IsNullOrEmpty(_attempt.DeviceId)) Fail("Current device id is empty.");
            else if (Find<IAccountClient>() is not { } accounts) Fail("IAccountClient is not ready.");
            else if (await ResolveAsync(accounts, session, token) is { } surviving)
            {
                token.ThrowIfCancellationRequested();
                if (surviving != session) adopt(surviving);
                session = surviving;
                await LinkAndVerifyAsync(accounts, token);
            }
        }
        catch (Exception exception) when (!token.IsCancellationRequested && !GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Exception(exception, "Legacy account migration failed; retrying on the next launch.");
            Report(LegacyMigrationResult.Failed, exception.Message);
        }
        return session;
    }

    T? Find<T>() where T : class, INorvekClient => server.HasClient<T>() && server.GetClient<T>() is { IsReady: true } client ? client : null;

    static bool Has(Account account, string? deviceId) => account.Devices?.Any(device => device.Id == deviceId) == true;

    void Succeed(LegacyMigrationResult result, string message)
    {
        Log.Info(message);
        bool isOwnMigration = Migrator == _builtInMigrator || Migrator is ChainedLegacyDeviceMigrator { Active: StickyIdDeviceMigrator };
        if (isOwnMigration && LegacyDeviceId != _attempt.DeviceId) StickyIdDeviceMigrator.NotePendingUnlink(LegacyDeviceId, server.UserId);
        _migrationVerified = true;
        Report(result);
    }

    void Fail(string message)
    {
        Log.Warn($"Legacy account migration deferred: {message} Retrying on the next launch.");
        Report(LegacyMigrationResult.Failed, message);
    }

    void Report(LegacyMigrationResult result, string? message = null)
    {
        LastAttempt = _attempt with { Result = result, FailureMessage = message };
        try { Migrator.OnMigrationFinished(result); }
        catch (Exception exception) { Log.Exception(exception, $"Legacy device migrator '{MigratorName}' threw from OnMigrationFinished({result})."); }
    }
}
