namespace Quelto.Norvek.BattlePass;

/// <summary>Takes the events of the battle pass to some analytics.</summary>
public interface IBattlePassEventTracker
{
    void OnBattlePassImpression(IBattlePassImpressionEvent impression);
    void OnLiveOpsStepReachedBattlePass(IBattlePassLiveOpsStepReachedBattlePassEvent stepReached);
}

public interface IBattlePassTrackerRegistry
{
    void Register(IBattlePassEventTracker tracker);
}
