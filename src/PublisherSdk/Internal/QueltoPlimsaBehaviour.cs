using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Internal.Tune;

namespace Quelto.Plimsa.Internal;

/// <summary>What the SDK knows about the player when it is ready.</summary>
public sealed record QueltoPlimsaInitCallbackResult(
    bool AdsConsentGranted, bool AnalyticsConsentGranted, bool IsEmbargoCountry, bool IsAnalyticsEnforcementEnabled, string CountryCode);

/// <summary>Starts the SDK.</summary>
public static class QueltoPlimsaBehaviour
{
    static readonly List<Action<QueltoPlimsaInitCallbackResult>> Waiting = [];
    static QueltoPlimsaInitCallbackResult? result;

    /// <summary>Call it once at the start of the program, with the document of the settings for this player.</summary>
    public static void Start(string settings)
    {
        AnalyticsStorageHelper.NoteLaunch();
        QueltoTuneManager.Load(settings);
        result = new(false, false, false, false, "");
        foreach (Action<QueltoPlimsaInitCallbackResult> callback in Waiting) callback(result);
        Waiting.Clear();
    }

    internal static void Subscribe(Action<QueltoPlimsaInitCallbackResult> callback)
    {
        if (result == null) Waiting.Add(callback);
        else callback(result);
    }
}
