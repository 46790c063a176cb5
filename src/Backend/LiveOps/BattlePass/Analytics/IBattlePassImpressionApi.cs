namespace Quelto.Norvek.BattlePass;

/// <summary>For the application to report that it shows the battle pass.</summary>
public interface IBattlePassImpressionApi
{
    /// <summary>For the only battle pass that there is.</summary>
    void TrackBattlePassImpression(string? placement, string? impressionTriggerType);
    void TrackBattlePassImpression(string? containerId, string? placement, string? impressionTriggerType);
}
