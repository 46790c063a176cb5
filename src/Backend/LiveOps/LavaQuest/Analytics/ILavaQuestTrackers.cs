namespace Quelto.Norvek.LavaQuest;

/// <summary>Hears what the player does in the lava quest, and takes it to some analytics. The application implements it.</summary>
public interface ILavaQuestEventTracker
{
    void OnLavaQuestImpression(ILavaQuestImpressionEvent impression);
    void OnLiveOpsStepReachedLavaQuest(ILavaQuestLiveOpsStepReachedLavaQuestEvent stepReached);
    void OnLiveOpsStreakResurrected(ILavaQuestLiveOpsStreakResurrectedEvent streakResurrected);
    void OnLiveOpsStreakBrokenLavaQuest(ILavaQuestLiveOpsStreakBrokenLavaQuestEvent streakBroken);
}

/// <summary>Knows all trackers of the lava quest.</summary>
public interface ILavaQuestTrackerRegistry
{
    void Register(ILavaQuestEventTracker tracker);
}

/// <summary>For the application to report that it shows the lava quest.</summary>
public interface ILavaQuestImpressionApi
{
    /// <summary>Reports it for the only container: the place in the server's schedule where the quest is on. With several, one has to be named.</summary>
    /// <param name="placement">Where in the application the quest is shown, as "main_menu".</param>
    /// <param name="impressionTriggerType">"click" when the player has opened it, or "automatic".</param>
    void TrackLavaQuestImpression(string? placement, string? impressionTriggerType);

    void TrackLavaQuestImpression(string? containerId, string? placement, string? impressionTriggerType);
}
