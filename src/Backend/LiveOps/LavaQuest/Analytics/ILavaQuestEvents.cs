namespace Quelto.Norvek.LavaQuest;

/// <summary>The player sees the quest.</summary>
public interface ILavaQuestImpressionEvent
{
    string EventName { get; }
    string Name { get; }
    string Placement { get; }
    string ImpressionTriggerType { get; }
    string FeatureInstanceId { get; }
    string TracksJson { get; }
    string ContainerId { get; }
    int StartedCount { get; }
    LavaQuestRunState RunState { get; }
    int CurrentStep { get; }
    int CurrentSurvivors { get; }
    int ResurrectCount { get; }
    IReadOnlyDictionary<string, string> Attributes { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

public interface ILavaQuestLiveOpsStepReachedLavaQuestEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters();
}

public interface ILavaQuestLiveOpsStreakBrokenLavaQuestEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStreakBrokenParameters();
}

public interface ILavaQuestLiveOpsStreakResurrectedEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStreakResurrectedParameters();
}
