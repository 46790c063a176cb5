using Quelto.Norvek.Services;
using Quelto.Norvek.Storage;

namespace Quelto.Norvek.Internal;

// The record of what is linked. It follows the backend, and answers when that can't be reached.
public sealed partial class NorvekLinkingHandler
{
    LinkedAuthProvidersCache? _providersCache;

    /// <summary>How often something was linked or taken off here.</summary>
    int _changes;

    public LinkedProvidersSnapshot GetCachedLinkedProviders() => _providersCache?.MakeSnapshot() ?? LinkedProvidersSnapshot.Empty;

    public async Task<LinkedProvidersSnapshot> RefreshLinkedProvidersAsync(CancellationToken cancellationToken = default) =>
        (await ReconcileAsync(cancellationToken)).Snapshot;

    public ProviderTransitionInfo GetProviderTransition(NorvekLoginType intendedProvider) =>
        BuildTransitionInfo(intendedProvider, GetCachedLinkedProviders(), false);

    public async Task<ProviderTransitionInfo> RefreshProviderTransitionAsync(NorvekLoginType intendedProvider, CancellationToken cancellationToken = default)
    {
        (LinkedProvidersSnapshot snapshot, bool hasOtherGoogleAccount) = await ReconcileAsync(cancellationToken);
        return BuildTransitionInfo(intendedProvider, snapshot, hasOtherGoogleAccount);
    }

    public async Task RecordLinkedProviderAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default)
    {
        if (NorvekAuthProviderMapping.ToIdentityGroup(loginType) is not { } group) return;
        await ChangeAsync(cache =>
        {
            IEnumerable<NorvekLoginType> others = LinkedAuthProvidersCache.ProvidersOf(group).Where(other => other != loginType);
            foreach (NorvekLoginType other in others.Where(cache.MakeSnapshot().IsLinked))
            {
                Log.WarnTag(LOG_TAG, $"Recording {group} link via {loginType} but it was previously linked via {other}; " +
                    "if these resolve to different accounts the player's identity may switch.");
            }
            cache.Add(loginType, group);
            _changes++;
        }, $"Failed to record linked provider {loginType}", cancellationToken);
        try { GetAuthenticator(loginType)?.MarkLinked(); }
        catch (Exception exception) { Log.WarnTag(LOG_TAG, $"MarkLinked threw for {loginType}: {exception.Message}"); }
    }

    public Task RemoveLinkedGroupAsync(NorvekLoginType loginType, CancellationToken cancellationToken = default) =>
        NorvekAuthProviderMapping.ToIdentityGroup(loginType) is { } group
            ? ChangeAsync(cache =>
            {
                cache.Remove(group);
                _changes++;
            }, $"Failed to remove linked group for {loginType}", cancellationToken)
            : Task.CompletedTask;

    /// <summary>Nobody has to give up a link because this device can't write it down.</summary>
    async Task ChangeAsync(Action<LinkedAuthProvidersCache> change, string failure, CancellationToken token)
    {
        try
        {
            LinkedAuthProvidersCache cache = await LoadCacheAsync(token);
            change(cache);
            if (StorageModule.TryGetApi(out IStorageService? storage)) await storage.Flush(cache, token);
        }
        catch (OperationCanceledException) { }
        catch (Exception exception) { Log.WarnTag(LOG_TAG, $"{failure}: {exception.Message}"); }
    }

    async Task<LinkedAuthProvidersCache> LoadCacheAsync(CancellationToken token)
    {
        try
        {
            if (StorageModule.TryGetApi(out IStorageService? storage)) _providersCache = await storage.LoadAsync<LinkedAuthProvidersCache>(token);
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Log.WarnTag(LOG_TAG, "Failed to load linked providers cache: " + exception.Message);
        }
        return _providersCache ??= new();
    }

    async Task<(LinkedProvidersSnapshot Snapshot, bool HasOtherGoogleAccount)> ReconcileAsync(CancellationToken token)
    {
        LinkedAuthProvidersCache cache = await LoadCacheAsync(token);
        int changes = _changes;
        string? userId = server.UserId;
        Account account;
        try { account = await GetAccountClient().GetAccountAsync(token); }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Log.WarnTag(LOG_TAG, "Could not reconcile linked providers with server: " + exception.Message);
            return (cache.MakeSnapshot(), false);
        }
        // Meanwhile somebody else has signed in, whom this answer isn't about.
        if (server.UserId != userId) return (GetCachedLinkedProviders(), false);
        bool isOther = false, isOld = false;
        await ChangeAsync(current =>
        {
            isOld = changes != _changes;
            if (!isOld) isOther = current.Reconcile(account);
        }, "Failed to persist reconciled linked providers", token);
        // The player was quicker: this answer knows nothing of what he has linked meanwhile.
        if (isOld) return await ReconcileAsync(token);
        if (isOther)
            Log.WarnTag(LOG_TAG, "Google account changed (google_id differs from last known); the player may have switched Google account between providers.");
        return (GetCachedLinkedProviders(), isOther);
    }

    static ProviderTransitionInfo BuildTransitionInfo(NorvekLoginType intended, LinkedProvidersSnapshot snapshot, bool hasOtherGoogleAccount) =>
        NorvekAuthProviderMapping.ToIdentityGroup(intended) is { } group
            ? new(group, intended, [.. LinkedAuthProvidersCache.ProvidersOf(group).Where(snapshot.IsLinked)], snapshot.IsGroupLinked(group), snapshot.IsLinked(intended),
                hasOtherGoogleAccount && group == AuthIdentityGroup.Google)
            : new(AuthIdentityGroup.Google, intended, [], false, false, false);
}
