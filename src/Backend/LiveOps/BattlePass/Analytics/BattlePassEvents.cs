namespace Quelto.Norvek.BattlePass;

/// <summary>The player was shown his battle pass.</summary>
public interface IBattlePassImpressionEvent
{
    string EventName { get; }
    string Name { get; }

    /// <summary>Where in the game.</summary>
    string Placement { get; }

    /// <summary>"click" or "automatic".</summary>
    string ImpressionTriggerType { get; }
    bool IsTrackPayer { get; }
    string FeatureInstanceId { get; }
    string TracksJson { get; }
    IReadOnlyDictionary<string, string> Attributes { get; }
    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

/// <summary>The player's tokens have reached a higher milestone of a track.</summary>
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
    public const string CompletedRewards = "completed_rewards";
    public const string Rewards = "rewards";
    public const string Balance = "balance";
    public const string IsLastStep = "is_last_step";
    public const string IsTrackPayer = "is_track_payer";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
}
