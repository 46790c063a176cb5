namespace Quelto.Norvek.BattlePass;

/// <summary>For the game to call whenever it shows the player his battle pass, so that analytics hear of it.</summary>
public interface IBattlePassImpressionApi
{
    /// <summary>Reports the only battle pass that there is. When there are several, the one that was shown has to be named.</summary>
    void TrackBattlePassImpression(string? placement, string? impressionTriggerType);
    void TrackBattlePassImpression(string? containerId, string? placement, string? impressionTriggerType);
}
