using Quelto.Identity;

namespace Quelto.Norvek.Internal;

// The old id comes off the account: other devices may have the same one.
sealed partial class LegacyAccountMigration
{
    public static bool IsLegacyStickyIdUnlinkPending => StickyIdDeviceMigrator.PendingUnlinkLegacyId != null;

    /// <summary>Tries it once; after some launches it is given up.</summary>
    public async Task EnsureLegacyStickyIdUnlinkedAsync(CancellationToken token)
    {
        if (StickyIdDeviceMigrator.PendingUnlinkLegacyId is not { } legacyId) return;
        if (legacyId == identityService.GetDeviceId(settings))
        {
            Log.Warn("Sticky-id unlink skipped: the pending legacy id equals the current device id. Clearing it.");
            StickyIdDeviceMigrator.ClearPendingUnlink();
            return;
        }
        if (Find<IAccountClient>() is not { } accounts)
        {
            Log.Warn("Sticky-id unlink deferred: IAccountClient is not ready.");
            return;
        }
        try { await UnlinkAsync(accounts, legacyId, token); }
        catch (Exception exception) when (!token.IsCancellationRequested && !GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Warn($"Sticky-id unlink of legacy id '{NorvekLogger.Shorten(legacyId)}' failed: {exception.Message}. Retrying on the next launch.");
        }
    }

    static async Task UnlinkAsync(IAccountClient accounts, string legacyId, CancellationToken token)
    {
        string name = NorvekLogger.Shorten(legacyId);
        Account account = await accounts.GetAccountAsync(token);
        string user = account.User?.Id ?? "<none>";
        if (Has(account, legacyId))
        {
            UnlinkDeviceStatus status = (await accounts.UnlinkDeviceAsync(legacyId, false, token)).Status;
            if (Has(await accounts.GetAccountAsync(token), legacyId))
            {
                CountAttempt(name, $"did not stick (status: {status}); the id is still on account '{user}'");
                return;
            }
            Log.Info($"Sticky-id transition hardened: legacy sticky id '{name}' unlinked from the account and verified gone. " +
                "Older builds can no longer reach it through that id.");
        }
        else if (StickyIdDeviceMigrator.PendingUnlinkUserId is { } pendingUser && pendingUser != user)
        {
            CountAttempt(name, $"is pending for account '{pendingUser}' but the current account is '{user}'");
            return;
        }
        else Log.Info($"Sticky-id unlink: legacy sticky id '{name}' is not on account '{user}'; nothing to unlink.");
        StickyIdDeviceMigrator.ClearPendingUnlink();
    }

    static void CountAttempt(string name, string reason)
    {
        int attempt = StickyIdDeviceMigrator.IncrementUnlinkAttempts();
        if (attempt < StickyIdDeviceMigrator.MaxUnlinkAttempts)
        {
            Log.Warn($"Sticky-id unlink of legacy id '{name}' {reason}. Retrying on the next launch (attempt {attempt}/{StickyIdDeviceMigrator.MaxUnlinkAttempts}).");
            return;
        }
        Log.Error($"Sticky-id unlink of legacy id '{name}' given up after {attempt} launches: it {reason}. " +
            "Older builds and colliding devices can still reach the account through that id.");
        StickyIdDeviceMigrator.AbandonPendingUnlink();
    }
}
