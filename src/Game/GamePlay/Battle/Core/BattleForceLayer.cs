namespace GamePlay.Battle;

/// <summary>Sorts an object with one of the battle's layers, wherever it stands in the tree.</summary>
public sealed class BattleForceLayer : Component
{
    public EBattleLayer layer;

    /// <summary>Added to the layer's order.</summary>
    public int addLayer;

    public void SetLayer(EBattleLayer layer, int addLayer) => throw new NotImplementedException();
}
