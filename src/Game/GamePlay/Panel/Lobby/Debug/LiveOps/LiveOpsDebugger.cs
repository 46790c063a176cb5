using GamePlay.Services;
using Quelto.Norvek.FeatureInstance;
using Quelto.Plimsa.Debugger;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>
/// The developers' page for the live events, which the server runs: how they stand, what a player can do, and what only a server that runs for
/// debugging allows. Players have no screens for them yet.
/// </summary>
public sealed class LiveOpsDebugger : CustomDebugger
{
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
        DailyRewardsSection.Add(screen);
        GiftsSection.Add(screen);
        BattlePassSection.Add(screen);
        LavaQuestSection.Add(screen);
        StreakTournamentSection.Add(screen);
        screen.CloseFoldout();
    }

    /// <summary>A button for a call that takes its time. It says how that ended.</summary>
    internal static void AddAction(Page screen, string label, Func<Task<object?>> action)
    {
        PressButton? button = null;
        button = screen.Button(label, async () =>
        {
            button!.Answer = "…";
            try { button.Answer = $"{await action() ?? "done"}"; }
            catch (Exception exception) { button.Answer = exception.Message; }
        });
    }

    /// <summary>A button for something that is done at once.</summary>
    internal static void AddAction(Page screen, string label, Func<object?> action) => AddAction(screen, label, () => Task.FromResult(action()));

    internal static void AddSync(Page screen, Func<CancellationToken, Task> synchronize) => AddAction(screen, "Sync", async () =>
    {
        await synchronize(default);
        return null;
    });

    /// <summary>Claims them at the server.</summary>
    internal static async Task<string> ClaimAll(IEnumerable<OpenClaim> claims)
    {
        int given = await LiveRewards.ClaimAllAsync(claims), open = MoneyManager.Instance.OpenClaims.Count;
        return open == 0 ? $"{given} given" : $"{given} given, {open} without an answer yet";
    }

    /// <summary>Gives what was claimed on this device, and says what it was.</summary>
    internal static string Take(string claim, IReadOnlyDictionary<string, int> rewards, Func<CancellationToken, Task> report) =>
        LiveRewards.Give(claim, rewards, report) ? Describe(rewards) : "The player has it already.";

    internal static string Describe(IReadOnlyDictionary<string, int> rewards) =>
        rewards.Count == 0 ? "nothing" : string.Join(", ", rewards.Select(static one => $"{one.Value} × {one.Key}"));

    /// <summary>What is left of a period, or how long it is over, from the seconds since its end when it was reported.</summary>
    internal static string DescribeEnd(int? endDeltaSeconds) => endDeltaSeconds is { } delta
        ? $"{(delta > 0 ? "over for" : "ends in")} {TimeSpan.FromSeconds(delta):d\\.hh\\:mm} (at the last synchronisation)"
        : "no timing";
}
