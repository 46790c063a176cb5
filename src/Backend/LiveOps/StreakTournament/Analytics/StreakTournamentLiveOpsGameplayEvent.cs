/*
 * Serves as both the step event and the end event, which differ in one constructor argument:
 * isLastStep is null for the end. The end's parameters are the common base, and the step's are a
 * copy of them with one more entry. Attributes picks between the two by that null.
 */
using Quelto.Norvek.StreakTournament.Internal.Analytics;
using Keys = Quelto.Norvek.StreakTournament.StreakTournamentStepReachedParameterKeys;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>Tells analytics that the player has reached a milestone in the streak tournament, or that the race is over.</summary>
/// <param name="isLastStep">Whether it is the last milestone; null when the race is over.</param>
sealed class StreakTournamentLiveOpsGameplayEvent(
    string eventName, string trackId, int currentStep, IReadOnlyList<IReadOnlyDictionary<string, object>> rewards, bool? isLastStep,
    string featureInstanceId, string tracksJson, StreakTournamentStanding standing)
    : StreakTournamentEvent(standing), IStreakTournamentStepReachedEvent, IStreakTournamentEndedEvent
{
    public string EventName => eventName;
    public string Name => StreakTournamentImpressionParameterKeys.AnalyticsTrackIdStreakTournament;
    public string TrackId => trackId;
    public int CurrentStep => currentStep;
    public IReadOnlyList<IReadOnlyDictionary<string, object>> Rewards => rewards;
    /// <summary>
    /// Reads false for the end event too, so it can't tell an end from a step that isn't the last.
    /// </summary>
    public bool IsLastStep => isLastStep ?? false;
    public string FeatureInstanceId => featureInstanceId;
    public string TracksJson => tracksJson;
    /// <summary>
    /// With isLastStep false this is still a step, and the attributes hold "is_last_step" as the
    /// text "false"; with null the key is absent. Rewards, being a list, become JSON text.
    /// </summary>
    public IReadOnlyDictionary<string, string> Attributes =>
        StreakTournamentStanding.ToAttributes(isLastStep == null ? ToLiveOpsEndedParameters() : ToLiveOpsStepReachedParameters());

    /// <summary>
    /// Copied into a new dictionary because the base result is read-only.
    /// </summary>
    public IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters() =>
        new Dictionary<string, object>(ToLiveOpsEndedParameters()) { [Keys.IsLastStep] = IsLastStep }.AsReadOnly();

    public IReadOnlyDictionary<string, object> ToLiveOpsEndedParameters()
    {
        Dictionary<string, object> parameters = new()
        {
            [Keys.Name] = Name,
            [Keys.TrackId] = TrackId,
            [Keys.CurrentStep] = CurrentStep,
            [Keys.Rewards] = Rewards,
            [Keys.FeatureInstanceId] = FeatureInstanceId,
        };
        // The standing is written with the impression's keys, whose texts equal those of the step
        // keys.
        AddStandingTo(parameters);
        parameters[Keys.Tracks] = TracksJson;
        return parameters.AsReadOnly();
    }
}
