using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>Sorts an object with one of the battle's layers, wherever it stands in the tree.</summary>
public sealed class BattleForceLayer : Component
{
    public EBattleLayer layer;

    /// <summary>Added to the layer's order.</summary>
    public int addLayer;

    public void SetLayer(EBattleLayer layer, int addLayer)
    {
        this.layer = layer;
        this.addLayer = addLayer;
        SortingGroup group = Owner.GetOrAdd<SortingGroup>();
        group.AtRoot = true;
        group.Order = BattleRoot.GetSortingOrder(layer) + addLayer;
    }

    protected override void OnCreated() => SetLayer(layer, addLayer);
}
