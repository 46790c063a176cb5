using System.Text.Json;
using Engine;

namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>Where analytics end: in this device's log, and there only while the player agrees. Nothing is sent anywhere.</summary>
public static class AnalyticsLog
{
    const int Capacity = 200;

    static readonly Queue<string> Latest = new();

    /// <summary>The newest lines, the oldest first.</summary>
    public static IReadOnlyCollection<string> Lines => Latest;

    internal static void Write(string name, Dictionary<string, object?> properties)
    {
        if (!PrivacyManager.HasAnalyticsConsent) return;
        string line = $"{name} {JsonSerializer.Serialize(properties)}";
        Log.Info("analytics: " + line);
        if (Latest.Count == Capacity) Latest.Dequeue();
        Latest.Enqueue(line);
    }

    internal static void Reset() => Latest.Clear();
}
