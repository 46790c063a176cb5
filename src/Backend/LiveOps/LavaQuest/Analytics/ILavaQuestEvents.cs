namespace Quelto.Norvek.LavaQuest;

/// <summary>Tells analytics that the player sees the lava quest, a climb through levels to a prize, and how far he is.</summary>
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

    /// <summary>All that the event tells, as texts.</summary>
    IReadOnlyDictionary<string, string> Attributes { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

/// <summary>Tells analytics that the player has come to a level in the lava quest.</summary>
public interface ILavaQuestLiveOpsStepReachedLavaQuestEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters();
}

/// <summary>Tells analytics that the player has lost his run in the lava quest.</summary>
public interface ILavaQuestLiveOpsStreakBrokenLavaQuestEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStreakBrokenParameters();
}

/// <summary>Tells analytics that the player goes on with a lost run in the lava quest.</summary>
public interface ILavaQuestLiveOpsStreakResurrectedEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStreakResurrectedParameters();
}
