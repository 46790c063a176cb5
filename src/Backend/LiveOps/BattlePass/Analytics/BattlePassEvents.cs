namespace Quelto.Norvek.BattlePass;

/// <summary>Tells analytics that the player was shown his battle pass, and how far he had come with it.</summary>
public interface IBattlePassImpressionEvent
{
    string EventName { get; }
    string Name { get; }

    /// <summary>Where in the game.</summary>
    string Placement { get; }

    /// <summary>"click" when the player asked for it, otherwise "automatic".</summary>
    string ImpressionTriggerType { get; }

    /// <summary>The paid track is open to him.</summary>
    bool IsTrackPayer { get; }

    /// <summary>Which season he saw.</summary>
    string FeatureInstanceId { get; }
    string TracksJson { get; }
    IReadOnlyDictionary<string, string> Attributes { get; }
    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

/// <summary>Tells analytics that the player's tokens have reached a higher milestone of a track.</summary>
public interface IBattlePassLiveOpsStepReachedBattlePassEvent
{
    string EventName { get; }
    IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters();
}

public static class BattlePassImpressionParameterKeys
{
    public const string Name = "name";
    public const string ImpressionTriggerType = "impression_trigger_type";
    public const string Placement = "placement";
    public const string IsTrackPayer = "is_track_payer";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
}

public static class BattlePassLiveOpsStepReachedParameterKeys
{
    public const string Name = "name";
    public const string TrackId = "track_id";

    /// <summary>Steps count from 0 here.</summary>
    public const string CurrentStep = "current_step";

    /// <summary>The highest step whose reward was claimed; left out when that is the current one, or none.</summary>
    public const string CompletedRewards = "completed_rewards";
    public const string Rewards = "rewards";
    public const string Balance = "balance";
    public const string IsLastStep = "is_last_step";
    public const string IsTrackPayer = "is_track_payer";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
}
