namespace GamePlay.Battle;

/// <summary>Above everything that a battle shows: one child for each layer, drawn in a fixed order.</summary>
public sealed class BattleRoot : SingletonMono<BattleRoot>
{
    /// <summary>What the layers are copies of: an object with a sorting group.</summary>
    public SceneObject originLayer = null!;

    public static SceneObject GetLayer(EBattleLayer layer) => throw new NotImplementedException();

    public static int GetSortingOrder(EBattleLayer layer) => throw new NotImplementedException();
}
