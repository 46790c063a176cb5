namespace Quelto.Plimsa.Internal.Analytics;

public sealed record GameStartedParameters(string level, Dictionary<string, object?> eventContextProperties);

/// <param name="status">The level was won.</param>
public sealed record GameFinishedParameters(bool status, float score, string level, Dictionary<string, object?> eventContextProperties)
{
    /// <summary>In milliseconds.</summary>
    public int gameDuration { get; internal set; }
}
