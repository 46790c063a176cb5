using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Norvek.FeatureInstance.Internal;

namespace Quelto.Norvek.DailyRewards;

/// <summary>Tells analytics that the player was shown his daily rewards, and how far he had come with them.</summary>
public interface IDailyRewardImpressionEvent
{
    string EventName { get; }
    string Name { get; }

    /// <summary>Where in the game.</summary>
    string Placement { get; }

    /// <summary>"click" when the player asked for them, otherwise "automatic".</summary>
    string ImpressionTriggerType { get; }

    /// <summary>How often the player has begun a track, over all tracks.</summary>
    int ParticipationCount { get; }

    /// <summary>Which run of the event he saw.</summary>
    string FeatureInstanceId { get; }

    /// <summary>Days in a row.</summary>
    int StreakLength { get; }
    string TracksJson { get; }

    /// <summary>All values of the event as text.</summary>
    IReadOnlyDictionary<string, string> Attributes { get; }
    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

public static class DailyRewardImpressionParameterKeys
{
    public const string Name = "name", ImpressionTriggerType = "impression_trigger_type", Placement = "placement", ParticipationCount = "participation_count",
        FeatureInstanceId = "feature_instance_id", StreakLength = "streak_length", Tracks = "tracks";
}

/// <inheritdoc cref="IDailyRewardImpressionEvent"/>
public sealed class DailyRewardImpressionEvent(
    string eventName, string name, string placement, string impressionTriggerType, int participationCount, string featureInstanceId, int streakLength,
    string? tracksJson, IReadOnlyDictionary<string, string>? attributes) : IDailyRewardImpressionEvent
{
    public const string EmptyTracksJson = ImpressionTracks.Empty;

    public string EventName => eventName;
    public string Name => name;
    public string Placement => placement;
    public string ImpressionTriggerType => impressionTriggerType;
    public int ParticipationCount => participationCount;
    public string FeatureInstanceId => featureInstanceId;
    public int StreakLength => streakLength;
    public string TracksJson { get; } = ImpressionTracks.Normalize(tracksJson, nameof(DailyRewardImpressionEvent), DailyRewardsLogger.Service);

    // The attributes come with tracks of their own, perhaps in another form.
    public IReadOnlyDictionary<string, string> Attributes => field ??= ImpressionTracks.Align(attributes, TracksJson);

    public IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters() => new Dictionary<string, object>
    {
        [DailyRewardImpressionParameterKeys.Name] = Name,
        [DailyRewardImpressionParameterKeys.ImpressionTriggerType] = ImpressionTriggerType,
        [DailyRewardImpressionParameterKeys.Placement] = Placement,
        [DailyRewardImpressionParameterKeys.ParticipationCount] = ParticipationCount,
        [DailyRewardImpressionParameterKeys.FeatureInstanceId] = FeatureInstanceId,
        [DailyRewardImpressionParameterKeys.StreakLength] = StreakLength,
        [DailyRewardImpressionParameterKeys.Tracks] = TracksJson,
    }.AsReadOnly();
}
