/*
 * Holds one impression of the tournament and lays it out as analytics parameters. The constructor
 * takes texts that are ready to send, and the base class adds how the player stands.
 * ToLiveOpsImpressionParameters is the one source of the fields, and Attributes turns its result
 * into texts.
 */
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.StreakTournament.Diagnostics;
using Quelto.Norvek.StreakTournament.Internal.Analytics;
using Keys = Quelto.Norvek.StreakTournament.StreakTournamentImpressionParameterKeys;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <inheritdoc cref="IStreakTournamentImpressionEvent"/>
sealed class StreakTournamentImpressionEvent(
    string placement, string impressionTriggerType, string featureInstanceId, string? tracksJson, StreakTournamentStanding standing)
    : StreakTournamentEvent(standing), IStreakTournamentImpressionEvent
{
    public const string LiveOpsImpressionEventName = "live_ops_impression_streak_tournament";

    public string EventName => LiveOpsImpressionEventName;
    public string Name => Keys.AnalyticsTrackIdStreakTournament;
    public string Placement => placement;
    public string ImpressionTriggerType => impressionTriggerType;
    public string FeatureInstanceId => featureInstanceId;
    /// <summary>
    /// Normalized once, at construction, so each later read gives the same text, also when
    /// tracksJson was null.
    /// </summary>
    public string TracksJson { get; } =
        ImpressionTracks.Normalize(tracksJson, nameof(StreakTournamentImpressionEvent), StreakTournamentLogger.Service);
    /// <summary>
    /// Built again at each read; a tracker that needs it several times should keep the result.
    /// </summary>
    public IReadOnlyDictionary<string, string> Attributes => StreakTournamentStanding.ToAttributes(ToLiveOpsImpressionParameters());

    public IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters()
    {
        Dictionary<string, object> parameters = new()
        {
            [Keys.Name] = Name,
            [Keys.ImpressionTriggerType] = ImpressionTriggerType,
            [Keys.Placement] = Placement,
            [Keys.FeatureInstanceId] = FeatureInstanceId,
            [Keys.Tracks] = TracksJson,
        };
        // Writes by key, so a standing field would replace an entry of the same name above instead
        // of failing.
        AddStandingTo(parameters);
        return parameters.AsReadOnly();
    }
}
