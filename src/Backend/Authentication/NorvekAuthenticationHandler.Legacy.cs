using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

// Players whose account is known by an older id of their device.
public sealed partial class NorvekAuthenticationHandler
{
    readonly LegacyAccountMigration _legacyMigration;

    public event OnLegacyMigrationAttemptedDelegate? OnLegacyMigrationAttempted;

    public LegacyMigrationDiagnostics? LastLegacyMigrationAttempt => _legacyMigration.LastAttempt;

    /// <summary>The session becomes the player's, after it has led to the account that he had under an older id of the device.</summary>
    async Task TakeOverAsync(Session session, bool recovered, int era, CancellationToken token)
    {
        string? previous = UserId ?? session.UserId;
        LegacyMigrationDiagnostics? before = _legacyMigration.LastAttempt;
        bool isPending = _legacyMigration.IsPending;
        if (isPending || LegacyAccountMigration.IsLegacyStickyIdUnlinkPending)
        {
            ReplaceSession(session);
            if (isPending)
            {
                await RunPostAuthGateAsync(token);
                session = await _legacyMigration.MigrateAsync(session, ReplaceSession, token);
            }
            await _legacyMigration.EnsureLegacyStickyIdUnlinkedAsync(token);
            token.ThrowIfCancellationRequested();
        }
        await ProcessAuthenticationResult(session, recovered, era, token, !isPending, previous);
        if (_legacyMigration.LastAttempt is not { } attempt || ReferenceEquals(attempt, before)) return;
        TellEach(OnLegacyMigrationAttempted, receiver => receiver(attempt), nameof(OnLegacyMigrationAttempted));
    }
}
