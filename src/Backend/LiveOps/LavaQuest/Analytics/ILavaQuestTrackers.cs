namespace Quelto.Norvek.LavaQuest;

/// <summary>Takes the events of the quest to some analytics.</summary>
public interface ILavaQuestEventTracker
{
    void OnLavaQuestImpression(ILavaQuestImpressionEvent impression);
    void OnLiveOpsStepReachedLavaQuest(ILavaQuestLiveOpsStepReachedLavaQuestEvent stepReached);
    void OnLiveOpsStreakResurrected(ILavaQuestLiveOpsStreakResurrectedEvent streakResurrected);
    void OnLiveOpsStreakBrokenLavaQuest(ILavaQuestLiveOpsStreakBrokenLavaQuestEvent streakBroken);
}

public interface ILavaQuestTrackerRegistry
{
    void Register(ILavaQuestEventTracker tracker);
}

/// <summary>For the application to report that it shows the quest.</summary>
public interface ILavaQuestImpressionApi
{
    /// <summary>For the only quest that there is.</summary>
    void TrackLavaQuestImpression(string? placement, string? impressionTriggerType);
    void TrackLavaQuestImpression(string? containerId, string? placement, string? impressionTriggerType);
}
