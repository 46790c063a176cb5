using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.LavaQuest.Diagnostics;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>Finds out after a sign-in where the lava quest is on for the player, and synchronises it.</summary>
static class LavaQuestPostAuthInitializationRunner
{
    const string ModuleName = "Lava Quest";

    /// <param name="featureInstanceService">Knows the schedule. Null when there is none: then what was on before is synchronised.</param>
    public static Task RunAsync(
        ILavaQuestService service, IFeatureInstanceService? featureInstanceService, LavaQuestFeatureInstanceAssociationCache associationCache,
        string featureId, string userId, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(service);
        ArgumentNullException.ThrowIfNull(associationCache);
        return PostAuthInitializationHelper.RunAsync(
            ModuleName, featureId, userId, featureInstanceService == null ? null : featureInstanceService.List, associationCache.UpdateFromList,
            (ids, _) => service.BindContainerIds(ids), service is IEmptyOnlineSnapshotApplier applier ? applier.ApplyEmptyOnlineSnapshotAsync : null,
            service.SyncAllAsync, () => service.Containers.Count, PostAuthModulePolicy.Of(LavaQuestLogger.Service), cancellationToken);
    }
}
