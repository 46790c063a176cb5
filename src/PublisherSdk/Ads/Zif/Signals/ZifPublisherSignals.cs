using Quelto.ZIF.ContextSDK;
using Quelto.ZIF.Internal;

namespace Quelto.ZIF;

/// <summary>What the ad network is told about the player: with his consent how he plays and watches, without it nothing.</summary>
public static class ZifPublisherSignals
{
    static ZifSignalsCollector? collector;

    /// <summary>Only the first call counts: consent holds until the program ends.</summary>
    public static void Initialize(bool consent, ZifContextSDKConfiguration contextSDKConfiguration)
    {
        if (collector != null) return;
        collector = new(consent);
        collector.Start(contextSDKConfiguration);
    }

    /// <summary>The document that was sent last; null before the first.</summary>
    public static string? GetLastCollectedSignals() => collector?.LastCollectedSignals;

    internal static void Reset() => collector = null;
}
