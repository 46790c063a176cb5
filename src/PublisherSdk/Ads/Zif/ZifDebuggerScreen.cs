/*
 * Builds a debugger page that reads the network's state from ZifSdk and the saved switches from
 * ZifPreferences.
 */
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Debugger;
using Quelto.ZIF.Internal;

namespace Quelto.ZIF;

/// <summary>The developers' page on the ad network: its state, and switches to try it out.</summary>
sealed class ZifDebuggerScreen : CustomDebugger
{
    /// <summary>
    /// SetupScreen reads the state and the switches once, while it builds the page, so a page that
    /// isn't built again would show old values.
    /// </summary>
    public override bool ReSetupScreenOnShown => true;

    public override string GetTitle() => "ZIF Debugger";
    public override int GetOrderIndex() => 0;

    public override void SetupScreen(Screen screen)
    {
        screen.Label("Status");
        screen.Label("ZIF Initialized", ZifSdk.IsSdkInitialized ? "Yes" : "No");
        screen.Label("Debug Settings");
        // The inner assignment saves the switch and yields isOn, which then goes to the running
        // plugin. So the change works now and also at the next start.
        screen.Toggle("Enable Test Ads", ZifPreferences.IsTestAdsEnabled, static isOn => ZifSdk.SetTestAdsEnabled(ZifPreferences.IsTestAdsEnabled = isOn));
        screen.Toggle("Enable Debug Mode", ZifPreferences.IsDebugModeEnabled, static isOn => ZifSdk.SetDebugModeEnabled(ZifPreferences.IsDebugModeEnabled = isOn));
        // Without a plugin the snapshot is null, and the button leaves the clipboard alone.
        screen.Button("Copy SDK Info", static () => ZifSdk.LogSdkStateSnapshot?.CopyToClipboard());
    }
}
