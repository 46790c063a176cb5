using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

// An account has one Google player, but there are two ways to link him. A build uses one of them, and takes over what was linked by the other.
public sealed partial class NorvekLinkingHandler
{
    readonly SemaphoreSlim _migrationGate = new(1, 1);

    /// <summary>Answers from what this device knows.</summary>
    public async Task<bool> ShouldSkipAutoGoogleMigrationAsync(NorvekLoginType target, CancellationToken cancellationToken = default)
    {
        LinkedAuthProvidersCache cache = await LoadCacheAsync(cancellationToken);
        LinkedProvidersSnapshot snapshot = cache.MakeSnapshot();
        return snapshot.IsLinked(target) || cache.GoogleReconcileCompleted && !snapshot.IsGroupLinked(AuthIdentityGroup.Google);
    }

    public async Task<GoogleMigrationResult> MigrateGoogleProviderAsync(
        NorvekLoginType target, GoogleMigrationTrigger trigger, CancellationToken cancellationToken = default)
    {
        if (NorvekAuthProviderMapping.ToIdentityGroup(target) != AuthIdentityGroup.Google) return new(GoogleMigrationStatus.NotNeeded, target, target);
        try
        {
            await _migrationGate.WaitAsync(cancellationToken);
            try { return await MigrateAsync(target, trigger, cancellationToken); }
            finally { _migrationGate.Release(); }
        }
        catch (Exception exception)
        {
            if (!GrpcCallCancellation.IsCancellation(exception)) Log.ErrorTag(LOG_TAG, "Google provider migration failed unexpectedly: " + exception.Message);
            return new(GoogleMigrationStatus.Failed, null, target);
        }
    }

    async Task<GoogleMigrationResult> MigrateAsync(NorvekLoginType target, GoogleMigrationTrigger trigger, CancellationToken token)
    {
        LinkedProvidersSnapshot snapshot = (await ReconcileAsync(token)).Snapshot;
        if (!snapshot.IsGroupLinked(AuthIdentityGroup.Google)) return new(GoogleMigrationStatus.NotNeeded, null, target);
        if (snapshot.IsLinked(target)) return new(GoogleMigrationStatus.NotNeeded, target, target);
        if (!LinkedAuthProvidersCache.ProvidersOf(AuthIdentityGroup.Google).Any(snapshot.IsLinked))
        {
            Log.InfoTag(LOG_TAG, $"Google is linked with no recorded provider; adopting {target} locally without re-linking.");
            await RecordLinkedProviderAsync(target, token);
            return new(GoogleMigrationStatus.NotNeeded, null, target);
        }
        NorvekLoginType from = LinkedAuthProvidersCache.ProvidersOf(AuthIdentityGroup.Google).First(snapshot.IsLinked);
        // The player would have to do something, and nobody has told him why.
        if (trigger == GoogleMigrationTrigger.Automatic && target == NorvekLoginType.GoogleSignIn) return new(GoogleMigrationStatus.Deferred, from, target);

        GoogleMigrationResult failed = new(GoogleMigrationStatus.Failed, from, target);
        if (GetAuthenticator(target) is not { } authenticator) return failed;
        Log.WarnTag(LOG_TAG, $"Migrating Google link from {from} to {target} (unlink + relink); the backend google_id will follow the {target} account.");
        (NorvekAuthenticatorInfo? info, LinkResult? early) = await GetLinkInfoAsync(target, token);
        if (info == null)
        {
            Log.WarnTag(LOG_TAG, $"Could not acquire {target} token for migration ({early}); keeping the existing Google link.");
            return failed;
        }
        string? googleId = (await LoadCacheAsync(token)).LastGoogleId;
        if (!await authenticator.UnlinkAsync(GetAccountClient(), null, token)) return failed;
        await RemoveLinkedGroupAsync(from, token);
        if (await RelinkAsync(authenticator, info, token) is not LinkResult.Success and var result)
        {
            Log.ErrorTag(LOG_TAG, $"Migration re-link failed ({result}) after unlink. The Google identity is temporarily unlinked (device session unaffected).");
            return failed;
        }
        await RecordLinkedProviderAsync(target, token);
        await ReconcileAsync(token);
        string? newId = _providersCache?.LastGoogleId;
        return new(GoogleMigrationStatus.Migrated, from, target, googleId != null && newId != null && newId != googleId);
    }

    async Task<LinkResult> RelinkAsync(INorvekAuthenticator authenticator, NorvekAuthenticatorInfo info, CancellationToken token)
    {
        try { return await authenticator.LinkAsync(GetAccountClient(), info, token); }
        catch (Exception) { return LinkResult.Fail; }
    }
}
