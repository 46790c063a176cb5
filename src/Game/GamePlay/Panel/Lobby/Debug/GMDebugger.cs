/*
 * Adds a debugger page with one foldout, whose buttons open UIDebugPanel and run the SDK's
 * connection test and settings check.
 */
using Quelto.Plimsa.Debugger;

namespace GamePlay.Panel;

/// <summary>The game's own page among those of the SDK.</summary>
public sealed class GMDebugger : CustomDebugger
{
    public override string GetTitle() => "GM";
    /// <summary>
    /// LiveOpsDebugger returns 1 here.
    /// </summary>
    public override int GetOrderIndex() => 0;

    public override void SetupScreen(Quelto.Plimsa.Debugger.Screen screen)
    {
        screen.OpenFoldout("GM", true);
        screen.Button("Open GM Panel", static () => UIManager.Instance.OpenPanel<UIDebugPanel>());
        screen.Button("Test Connection", SDKManager.TestConnection);
        screen.Button("Check Setting", SDKManager.CheckSetting);
        // Ends the group opened above, once its buttons are in.
        screen.CloseFoldout();
    }
}
