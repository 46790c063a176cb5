/*
 * Holds what analytics get for one showing of the battle pass, all of it set in the constructor
 * and read-only afterwards. The tracks go through ImpressionTracks there, and the attributes are
 * then aligned with the outcome. ToLiveOpsImpressionParameters lays the values out under their
 * keys, while the event name and the attributes can only be read from their own properties.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.FeatureInstance.Internal;
using Keys = Quelto.Norvek.BattlePass.BattlePassImpressionParameterKeys;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>Tells analytics that the player was shown his battle pass, and how far he had come with it.</summary>
sealed class BattlePassImpressionEvent : IBattlePassImpressionEvent
{
    public BattlePassImpressionEvent(
        string eventName, string name, string placement, string impressionTriggerType, bool isTrackPayer, string featureInstanceId, string? tracksJson,
        IReadOnlyDictionary<string, string>? attributes)
    {
        EventName = eventName;
        Name = name;
        Placement = placement;
        ImpressionTriggerType = impressionTriggerType;
        IsTrackPayer = isTrackPayer;
        FeatureInstanceId = featureInstanceId;
        // Has to be set before Attributes, which are aligned with this normalized text and not
        // with the raw argument.
        TracksJson = ImpressionTracks.Normalize(tracksJson, nameof(BattlePassImpressionEvent), BattlePassLogger.Service);
        // The attributes come with tracks of their own, perhaps in another form.
        Attributes = ImpressionTracks.Align(attributes, TracksJson);
    }

    public string EventName { get; }
    public string Name { get; }
    public string Placement { get; }
    public string ImpressionTriggerType { get; }
    public bool IsTrackPayer { get; }
    public string FeatureInstanceId { get; }
    public string TracksJson { get; }
    public IReadOnlyDictionary<string, string> Attributes { get; }

    /// <summary>
    /// Builds a new dictionary on each call, so no two callers share one.
    /// </summary>
    public IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters() => new Dictionary<string, object>
    {
        [Keys.Name] = Name,
        [Keys.ImpressionTriggerType] = ImpressionTriggerType,
        [Keys.Placement] = Placement,
        [Keys.IsTrackPayer] = IsTrackPayer,
        [Keys.FeatureInstanceId] = FeatureInstanceId,
        [Keys.Tracks] = TracksJson,
    }.AsReadOnly();
}
