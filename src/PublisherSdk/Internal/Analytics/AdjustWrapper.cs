using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>
/// Reports milestones to the attribution service, which finds out through which campaign a player came. It knows them by tokens that it has issued. Before it
/// is ready they wait.
/// </summary>
public static class AdjustWrapper
{
    const string Tag = nameof(AdjustWrapper);

    static readonly LazyRef<LogCategory> Logger = new LogContext("Plimsa").GetOrCreateCategory("Analytics");
    static readonly Queue<(string Token, Dictionary<string, object?> Parameters)> Waiting = new();
    static bool isReady;

    public static void TrackEvent(string? eventToken, Dictionary<string, object?> parameters)
    {
        if (string.IsNullOrEmpty(eventToken)) return;
        if (isReady) Send(eventToken, parameters);
        else
        {
            Logger.Reference.InfoTag(Tag, "Adjust NOT initialized queuing event..." + eventToken);
            Waiting.Enqueue((eventToken, parameters));
        }
    }

    internal static void OnInitialized()
    {
        isReady = true;
        while (Waiting.TryDequeue(out (string Token, Dictionary<string, object?> Parameters) one)) Send(one.Token, one.Parameters);
    }

    internal static void Reset()
    {
        isReady = false;
        Waiting.Clear();
    }

    static void Send(string eventToken, Dictionary<string, object?> parameters)
    {
        Logger.Reference.InfoTag(Tag, "Sending event " + eventToken + " to Adjust");
        AnalyticsLog.Write("attribution " + eventToken, parameters);
    }
}
