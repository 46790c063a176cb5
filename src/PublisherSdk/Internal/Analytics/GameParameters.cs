namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>A battle has begun. Analytics call it a game.</summary>
/// <param name="level">The chapter.</param>
public sealed record GameStartedParameters(string level, Dictionary<string, object?> eventContextProperties);

/// <summary>A battle is over. Analytics call it a game.</summary>
/// <param name="status">Whether the player has won it.</param>
/// <param name="level">The chapter.</param>
public sealed record GameFinishedParameters(bool status, float score, string level, Dictionary<string, object?> eventContextProperties)
{
    /// <summary>In milliseconds.</summary>
    public int gameDuration { get; internal set; }
}
