namespace Quelto.Norvek.BattlePass;

/// <summary>Takes the events of the battle pass to some analytics.</summary>
public interface IBattlePassEventTracker
{
    void OnBattlePassImpression(IBattlePassImpressionEvent impression);
    void OnLiveOpsStepReachedBattlePass(IBattlePassLiveOpsStepReachedBattlePassEvent stepReached);
}

/// <summary>All trackers that hear of the battle pass's events.</summary>
public interface IBattlePassTrackerRegistry
{
    void Register(IBattlePassEventTracker tracker);
}
