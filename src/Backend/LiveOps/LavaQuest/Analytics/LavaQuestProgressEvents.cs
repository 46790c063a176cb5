/*
 * Holds what LavaQuestPayloadBuilder has put together until LavaQuestTrackerRegistry passes it on.
 * The base class keeps the name and the parameters; each sealed class shows them through the
 * method of its own interface, so a tracker gets the same read-only view however often it asks.
 */
namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>Tells analytics what has happened in a run of the lava quest, by a name and its parameters.</summary>
abstract class LavaQuestProgressEvent(string eventName, Dictionary<string, object> parameters)
{
    public string EventName => eventName;
    /// <summary>
    /// The copy is shallow: keys that the caller changes later don't reach the event, but a list
    /// among the values stays shared.
    /// </summary>
    protected IReadOnlyDictionary<string, object> Parameters { get; } = new Dictionary<string, object>(parameters).AsReadOnly();
}

sealed class LavaQuestStepReachedEvent(string eventName, Dictionary<string, object> parameters)
    : LavaQuestProgressEvent(eventName, parameters), ILavaQuestLiveOpsStepReachedLavaQuestEvent
{
    public IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters() => Parameters;
}

sealed class LavaQuestStreakBrokenEvent(string eventName, Dictionary<string, object> parameters)
    : LavaQuestProgressEvent(eventName, parameters), ILavaQuestLiveOpsStreakBrokenLavaQuestEvent
{
    public IReadOnlyDictionary<string, object> ToLiveOpsStreakBrokenParameters() => Parameters;
}

sealed class LavaQuestStreakResurrectedEvent(string eventName, Dictionary<string, object> parameters)
    : LavaQuestProgressEvent(eventName, parameters), ILavaQuestLiveOpsStreakResurrectedEvent
{
    public IReadOnlyDictionary<string, object> ToLiveOpsStreakResurrectedParameters() => Parameters;
}
