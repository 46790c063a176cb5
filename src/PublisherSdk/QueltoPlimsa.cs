using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.Plimsa.Internal.Tune;

/// <summary>The game's way to its publisher: settings, adverts, purchases and analytics.</summary>
public static partial class QueltoPlimsa
{
    /// <summary>Calls back once the SDK is ready; at once when it is.</summary>
    public static void SubscribeOnInitFinishedEvent(Action<QueltoPlimsaInitCallbackResult>? onInitFinished)
    {
        if (onInitFinished != null) QueltoPlimsaBehaviour.Subscribe(onInitFinished);
    }

    /// <summary>The item as the publisher has set it for this player; null when he hasn't.</summary>
    public static T? GetItem<T>() where T : class => QueltoTuneManager.GetItem<T>();

    /// <summary>The item as the publisher has set it for this player; as its constructor makes it when he hasn't.</summary>
    public static T GetItemOrDefault<T>() where T : class, new() => GetItem<T>() ?? new();

    /// <summary>The player's id at the backend, kept over restarts until it is cleared.</summary>
    public static void SetGamingId(string gamingId) => AnalyticsManager.SetGamingId(gamingId);

    public static void ClearGamingId() => AnalyticsManager.ClearGamingId();
}
