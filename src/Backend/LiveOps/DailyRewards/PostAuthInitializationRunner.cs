/*
 * Hands the shared sign-in helper the steps for daily rewards as delegates: listing the feature
 * instances, updating the association cache, binding, emptying and synchronising.
 */
using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.DailyRewards.Internal;

/// <summary>Asks, when somebody has signed in, where daily rewards are scheduled for him, and fetches them.</summary>
static class PostAuthInitializationRunner
{
    public static Task RunAsync(
        IDailyRewardsService service, IFeatureInstanceService? featureInstanceService, DailyRewardFeatureInstanceAssociationCache associationCache,
        string userId, CancellationToken cancellationToken)
    {
        ArgumentNullException.ThrowIfNull(service);
        ArgumentNullException.ThrowIfNull(associationCache);
        // Without a feature instance service the listing delegate is null. The service must also
        // implement IEmptyOnlineSnapshotApplier, or the cast throws before the helper starts.
        // Binding takes no cancellation token, so the helper's is dropped.
        return PostAuthInitializationHelper.RunAsync(
            "Daily Rewards", DailyRewardsModule.FeatureId, userId, featureInstanceService == null ? null : featureInstanceService.List,
            associationCache.UpdateFromList, (ids, _) => service.BindContainerIds(ids), ((IEmptyOnlineSnapshotApplier)service).ApplyEmptyOnlineSnapshotAsync,
            service.SyncAllAsync, () => service.Containers.Count, PostAuthModulePolicy.Of(DailyRewardsLogger.Service), cancellationToken);
    }
}
