/*
 * Builds a debug page from the consent flag and the lines that AnalyticsLog holds in memory,
 * newest first.
 */
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Debugger;

namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>The developers' page with what analytics have last noted about the player.</summary>
sealed class AnalyticsDebugger : CustomDebugger
{
    const int Shown = 20;

    /// <summary>
    /// SetupScreen copies the consent and the lines as they are at that moment, so a page built
    /// only once would go stale.
    /// </summary>
    public override bool ReSetupScreenOnShown => true;

    public override string GetTitle() => "Analytics";
    public override int GetOrderIndex() => 1;

    public override void SetupScreen(Screen screen)
    {
        screen.Label("Consent", PrivacyManager.HasAnalyticsConsent ? "Yes" : "No");
        screen.Button("Copy all", static () => string.Join('\n', AnalyticsLog.Lines).CopyToClipboard());
        screen.OpenFoldout("Latest events", true);
        foreach (string line in AnalyticsLog.Lines.TakeLast(Shown).Reverse())
        {
            // A line is a name, a space and JSON: game_started {"level":"3"} splits into
            // "game_started" and the object.
            int end = line.IndexOf(' ', StringComparison.Ordinal);
            screen.Label(line[..end], line[(end + 1)..]);
        }
        screen.CloseFoldout();
    }
}
