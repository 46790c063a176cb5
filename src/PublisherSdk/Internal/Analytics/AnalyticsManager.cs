using Engine;
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>Notes what the player does, for those who evaluate it. What they call a game is one battle. All events are raised on the main thread.</summary>
public static partial class AnalyticsManager
{
    const string GamingIdKey = "QUELTOPLIMSA_GAMING_ID";

    // Seconds for one picture: from the first on the game stutters, from the second on it stands still.
    const float BadFrame = 0.04f, TerribleFrame = 0.08f;

    static string? gamingId;
    static double gameStartedAt;
    static int startFrame;
    static PerformanceMetricsAnalyticsInfo frames;

    public static event Action<GameFinishedParameters>? OnGameFinishedEvent;

    /// <summary>The player's id at the backend; empty without one.</summary>
    public static string GamingId => gamingId ??= Preferences.GetText(GamingIdKey);

    public static void SetGamingId(string id)
    {
        gamingId = id;
        Preferences.SetText(GamingIdKey, id);
    }

    public static void ClearGamingId()
    {
        gamingId = "";
        Preferences.Delete(GamingIdKey);
    }

    internal static void TrackGameStarted(GameStartedParameters parameters)
    {
        gameStartedAt = AnalyticsSessionManager.Instance.SecondsHere;
        // Who never closes the game begins no session for days.
        AnalyticsStorageHelper.Own.NoteActivity();
        (frames, startFrame) = (default, Time.Frame);
        WatchFrames(true);
        AnalyticsLog.Write("game_started", new(parameters.eventContextProperties) { ["level"] = parameters.level });
    }

    internal static void TrackGameFinished(GameFinishedParameters parameters)
    {
        parameters.gameDuration = (int)((AnalyticsSessionManager.Instance.SecondsHere - gameStartedAt) * 1000);
        AnalyticsLog.Write("game_finished", new(parameters.eventContextProperties)
        {
            ["level"] = parameters.level, ["status"] = parameters.status, ["score"] = parameters.score, ["game_duration"] = parameters.gameDuration,
        });
        OnGameFinishedEvent?.Invoke(parameters);
        WatchFrames(false);
        Track(frames);
    }

    static void WatchFrames(bool isOn)
    {
        if (!QueltoPlimsaServices.TryGet(out IAppLifecycleService? program)) return;
        program.OnLateUpdate -= CountFrame;
        if (isOn) program.OnLateUpdate += CountFrame;
    }

    static void CountFrame()
    {
        // How long a frame took is known in the next one: until then it is the loading that was slow.
        if (Time.Frame <= startFrame + 1) return;
        if (Time.Delta >= BadFrame) frames.BadFrames++;
        if (Time.Delta >= TerribleFrame) frames.TerribleFrames++;
    }

    internal static void TrackItemTransaction(ItemTransactionParameters parameters) => AnalyticsLog.Write("item_transaction", new(parameters.eventContextProperties)
    {
        ["item_name"] = parameters.item.itemName, ["item_type"] = parameters.item.itemType.ToString(), ["transaction"] = parameters.transactionType.ToString(),
        ["units"] = parameters.nbUnits, ["balance"] = parameters.balance, ["level"] = parameters.level, ["placement"] = parameters.placement,
    });

    /// <summary>A list of providers keeps an event from all others; an empty one doesn't.</summary>
    internal static void TrackCustomEvent(string name, Dictionary<string, object?> properties, List<QueltoPlimsa.AnalyticsProvider> providers)
    {
        if (providers.Count == 0 || providers.Exists(static provider => provider != QueltoPlimsa.AnalyticsProvider.Attribution))
            AnalyticsLog.Write(name, properties);
        if (providers.Contains(QueltoPlimsa.AnalyticsProvider.Attribution)) AdjustWrapper.TrackEvent(name, properties);
    }

    internal static void Reset()
    {
        gamingId = null;
        OnGameFinishedEvent = null;
        ResetAdverts();
        AnalyticsLog.Reset();
    }
}
