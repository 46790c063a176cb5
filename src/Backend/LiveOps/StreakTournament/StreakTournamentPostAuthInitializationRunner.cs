using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.StreakTournament.Diagnostics;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>Finds out after a sign-in where the streak tournament is on for the player, and synchronises it.</summary>
static class StreakTournamentPostAuthInitializationRunner
{
    const string ModuleName = "Streak Tournament";

    /// <param name="featureInstanceService">Knows the schedule. Null when there is none: then what was on before is synchronised.</param>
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
