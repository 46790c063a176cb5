/*
 * Holds one impression of the lava quest as fixed values and lays them out in two dictionaries.
 * The run's figures are copied from the quest data when the event is created. Attributes gives all
 * eleven values as text, while ToLiveOpsImpressionParameters gives just the five that don't
 * describe the container or the run.
 */
using System.Globalization;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.LavaQuest.Diagnostics;
using Quelto.Norvek.LavaQuest.Internal.Analytics;
using Keys = Quelto.Norvek.LavaQuest.LavaQuestImpressionParameterKeys;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <inheritdoc cref="ILavaQuestImpressionEvent"/>
sealed class LavaQuestImpressionEvent(
    string containerId, LavaQuestData data, string placement, string impressionTriggerType, string featureInstanceId, string? tracksJson)
    : ILavaQuestImpressionEvent
{
    public const string LiveOpsImpressionEventName = "live_ops_impression_lava_quest";

    public string EventName => LiveOpsImpressionEventName;
    public string Name => LavaQuestPayloadBuilder.Name;
    public string Placement => placement;
    public string ImpressionTriggerType => impressionTriggerType;
    public string FeatureInstanceId => featureInstanceId;
    /// <summary>
    /// Null may come in; Normalize runs once here, and its result serves both dictionaries.
    /// </summary>
    public string TracksJson { get; } =
        ImpressionTracks.Normalize(tracksJson, nameof(LavaQuestImpressionEvent), LavaQuestLogger.Service);
    public string ContainerId => containerId;
    public int StartedCount { get; } = data.StartedCount;
    /// <summary>
    /// Without a run the event can still be built: the state is Unspecified, and step, survivors
    /// and resurrections are 0. Read a 0 in those three together with RunState.
    /// </summary>
    public LavaQuestRunState RunState { get; } = data.Run?.State ?? LavaQuestRunState.Unspecified;
    public int CurrentStep { get; } = data.Run?.CurrentStep ?? 0;
    public int CurrentSurvivors { get; } = data.Run?.CurrentSurvivors ?? 0;
    public int ResurrectCount { get; } = data.Run?.ResurrectCount ?? 0;

    /// <summary>
    /// Built anew on each read, so keep the result if it is needed more than once.
    /// </summary>
    public IReadOnlyDictionary<string, string> Attributes => new Dictionary<string, string>
    {
        [Keys.Name] = Name,
        [Keys.ImpressionTriggerType] = ImpressionTriggerType,
        [Keys.Placement] = Placement,
        [Keys.FeatureInstanceId] = FeatureInstanceId,
        [Keys.Tracks] = TracksJson,
        [Keys.ContainerId] = ContainerId,
        [Keys.StartedCount] = Text(StartedCount),
        [Keys.RunState] = RunState.ToString(),
        [Keys.CurrentStep] = Text(CurrentStep),
        [Keys.CurrentSurvivors] = Text(CurrentSurvivors),
        [Keys.ResurrectCount] = Text(ResurrectCount),
    }.AsReadOnly();

    public IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters() => new Dictionary<string, object>
    {
        [Keys.Name] = Name,
        [Keys.ImpressionTriggerType] = ImpressionTriggerType,
        [Keys.Placement] = Placement,
        [Keys.FeatureInstanceId] = FeatureInstanceId,
        [Keys.Tracks] = TracksJson,
    }.AsReadOnly();

    /// <summary>
    /// The invariant culture keeps the text the same whatever language the device is set to.
    /// </summary>
    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
