using Quelto.Norvek.FeatureInstance;
using Quelto.Plimsa.Debugger;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The live events: how they stand, what a player can do, and what only a server that runs for debugging allows.</summary>
public sealed class LiveOpsDebugger : CustomDebugger
{
    static string last = "";

    public override bool ReSetupScreenOnShown => true;

    public override string GetTitle() => "Live ops";
    public override int GetOrderIndex() => 1;

    public override void SetupScreen(Page screen)
    {
        if (!FeatureInstanceModule.TryGetApi(out _))
        {
            screen.Label("Needs a server: start with --account backend");
            return;
        }
        screen.Label("Last action", static () => last);
        DailyRewardsSection.Add(screen);
        GiftsSection.Add(screen);
        BattlePassSection.Add(screen);
        LavaQuestSection.Add(screen);
        StreakTournamentSection.Add(screen);
        screen.CloseFoldout();
    }

    /// <summary>A button for a call that takes its time. The page says how it ended.</summary>
    internal static void AddAction(Page screen, string label, Func<Task<object?>> action) => screen.Button(label, async () =>
    {
        last = label + "…";
        try { last = $"{label}: {await action()}"; }
        catch (Exception exception) { last = $"{label}: {exception.Message}"; }
    });

    /// <summary>The same for what is done at once.</summary>
    internal static void AddAction(Page screen, string label, Func<object?> action) => AddAction(screen, label, () => Task.FromResult(action()));

    internal static string Describe(IReadOnlyDictionary<string, int> rewards) => string.Join(", ", rewards.Select(static one => $"{one.Value} × {one.Key}"));

    /// <summary>What is left of a period, from the seconds since its end when it was reported.</summary>
    internal static string DescribeEnd(int? endDeltaSeconds) =>
        endDeltaSeconds is { } delta ? $"ends in {TimeSpan.FromSeconds(-delta):d\\.hh\\:mm} (at the last synchronisation)" : "no timing";
}
