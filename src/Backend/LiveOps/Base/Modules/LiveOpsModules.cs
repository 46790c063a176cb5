using Quelto.Norvek.BattlePass;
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
    /// <summary>Starts the modules. A failure ends the start of the whole package, and the modules after it stay out.</summary>
    /// <param name="clock">Measures how long a sign-in waits for the live events.</param>
    public static void Initialize(TimeProvider clock)
    {
        (SignIns.Clock, SignIns.TimeKnown) = (clock, Task.CompletedTask);
        FeatureInstanceModule.Initialize();
        DailyRewardsModule.Initialize();
        BattlePassModule.Initialize();
        LavaQuestModule.Initialize();
        StreakTournamentModule.Initialize();
        GiftsModule.Initialize();
    }

    /// <summary>Ends all modules side by side, each whatever becomes of the others.</summary>
    public static Task Shutdown()
    {
        Func<Task>[] ends =
        [
            BattlePassModule.Shutdown, DailyRewardsModule.Shutdown, GiftsModule.Shutdown, LavaQuestModule.Shutdown, StreakTournamentModule.Shutdown,
            FeatureInstanceModule.Shutdown,
        ];
        return Task.WhenAll(ends.Select(static async end => await end()).ToArray());
    }
}
