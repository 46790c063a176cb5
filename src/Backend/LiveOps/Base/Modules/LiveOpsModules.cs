using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Gifts;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;

namespace Quelto.Norvek.Internal;

/// <summary>Starts and ends all modules of the live events.</summary>
static class LiveOpsModules
{
    /// <summary>A failure ends the package's start, and the modules after it stay out.</summary>
    public static void Initialize(TimeProvider clock)
    {
        SignIns.Clock = clock;
        FeatureInstanceModule.Initialize();
        DailyRewardsModule.Initialize();
        LavaQuestModule.Initialize();
        StreakTournamentModule.Initialize();
        GiftsModule.Initialize();
    }

    /// <summary>They end side by side.</summary>
    public static Task Shutdown() => Task.WhenAll(
        DailyRewardsModule.Shutdown(), GiftsModule.Shutdown(), LavaQuestModule.Shutdown(), StreakTournamentModule.Shutdown(), FeatureInstanceModule.Shutdown());
}
