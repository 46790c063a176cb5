/*
 * Hands battle starts and ends, item transactions and custom events to AnalyticsManager, which
 * does the tracking; the count of finished games is kept by AnalyticsStorageHelper.
 */
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;

// What the player does, for those who evaluate it. What they call a game is one battle.
public static partial class QueltoPlimsa
{
    /// <summary>Who may get an event.</summary>
    public enum AnalyticsProvider { QueltoAnalytics, GameplayAnalytics, PlatformAnalytics, Attribution }

    public static void OnGameStarted(string level, Dictionary<string, object?> eventProperties)
    {
        // A start before the SDK is ready only leaves an error in the log; there is no return, so
        // the event is handed on all the same.
        if (!QueltoPlimsaBehaviour.IsReady)
        {
            CoreLogger.Core.ErrorTag(nameof(QueltoPlimsa), "OnGameStarted is called too early. Please subscribe to QueltoPlimsa.SubscribeOnInitFinishedEvent "
                + "and wait until the Quelto Plimsa is initialized.");
        }
        AnalyticsManager.TrackGameStarted(new(level, eventProperties));
    }

    public static void OnGameFinished(bool levelComplete, float score, string level, Dictionary<string, object?> eventProperties)
    {
        AnalyticsManager.TrackGameFinished(new(levelComplete, score, level, eventProperties));
        // Counts lost battles as well as won ones, since levelComplete isn't looked at. The event
        // goes first, so if tracking throws, the game isn't counted.
        AnalyticsStorageHelper.Instance.IncrementGameCount();
    }

    public static void OnItemTransaction(ItemTransactionParameters parameters) => AnalyticsManager.TrackItemTransaction(parameters);

    /// <param name="providers">Empty for all.</param>
    public static void TrackCustomEventWithContext(string eventName, Dictionary<string, object?> eventContextProperties, List<AnalyticsProvider> providers) =>
        AnalyticsManager.TrackCustomEvent(eventName, eventContextProperties, providers);
}
