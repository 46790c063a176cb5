/*
 * Builds a page of labels from the static state of ZifContextSDK: what the library says of itself,
 * the configuration it was given, and the signals saved last. SetupScreen reads all of it while
 * the page is built, so the labels keep the values of that moment. Both license keys pass through
 * Mask before they are shown.
 */
using System.Globalization;
using System.Text.Json;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Debugger;

namespace Quelto.ZIF.ContextSDK;

/// <summary>The developers' page on the context signals, from which the ad network knows what goes on around an advert.</summary>
sealed class ZifContextSDKDebuggerScreen : CustomDebugger
{
    /// <summary>
    /// A key of 10 characters appears as six stars and its last 4 characters. One of 4 or fewer
    /// becomes stars only, as its end would be the whole key.
    /// </summary>
    const int ShownOfKey = 4;

    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    public override bool ReSetupScreenOnShown => true;

    public override string GetTitle() => "ContextSDK Debugger";
    public override int GetOrderIndex() => 0;

    public override void SetupScreen(Screen screen)
    {
        // Also holds a configuration that Initialize refused, as it is stored before the checks;
        // before that call it is a default one.
        ZifContextSDKConfiguration configuration = ZifContextSDK.LoadedContextSDKConfiguration;
        screen.Label("Status");
        screen.Label("Initialized", YesOrNo(ZifContextSDK.IsSdkInitialized));
        screen.Label("License Key", Mask(ZifContextSDK.SDKLicenseKey));
        screen.Label("QueltoTune Settings");
        screen.Label("Enabled", YesOrNo(configuration.enabled));
        screen.Label("Delay", string.Create(CultureInfo.InvariantCulture, $"{configuration.delay} ms"));
        screen.Label("License Key", Mask(configuration.licenseKey));
        screen.Label("Infos");
        screen.Label("SDK Version", ZifContextSDK.SDKVersion);
        screen.Label("Golden Signals", JsonSerializer.Serialize(ZifContextSDK.LatestSignals));
        // Serializes again at the press, so the copy can be newer than the label above.
        screen.Button("Copy Golden Signals", static () => JsonSerializer.Serialize(ZifContextSDK.LatestSignals, Indented).CopyToClipboard());
    }

    static string YesOrNo(bool value) => value ? "Yes" : "No";

    /// <summary>Only the end of a long key is shown.</summary>
    internal static string Mask(string key) => key.Length <= ShownOfKey ? new('*', key.Length) : key[^ShownOfKey..].PadLeft(key.Length, '*');
}
