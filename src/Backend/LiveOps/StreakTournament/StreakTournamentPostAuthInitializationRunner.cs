using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.StreakTournament.Diagnostics;

namespace Quelto.Norvek.StreakTournament.Internal;

static class StreakTournamentPostAuthInitializationRunner
{
    const string ModuleName = "Streak Tournament";

    /// <param name="featureInstanceService">Null when there is none: then what is bound already is synchronised.</param>
    public static async Task RunAsync(
        IStreakTournamentService service, IFeatureInstanceService? featureInstanceService,
        StreakTournamentFeatureInstanceAssociationCache? featureInstanceAssociationCache, string featureId, string userId,
        CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(service);
        await PostAuthInitializationHelper.RunAsync(
            ModuleName, featureId, userId, featureInstanceService == null ? null : featureInstanceService.List,
            featureInstanceAssociationCache == null ? null : featureInstanceAssociationCache.UpdateFromList,
            service.BindContainerIds, service is IEmptyOnlineSnapshotApplier applier ? applier.ApplyEmptyOnlineSnapshotAsync : null,
            service.SyncAllAsync, () => service.Containers.Count, PostAuthModulePolicy.Of(StreakTournamentLogger.Service), cancellationToken);
    }
}
