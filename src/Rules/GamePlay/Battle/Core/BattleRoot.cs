using Engine.Drawing;
using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>Above everything that a battle shows: one child for each layer, drawn in a fixed order.</summary>
public sealed class BattleRoot : SingletonMono<BattleRoot>
{
    /// <summary>
    /// The layer over all enemies, but behind the hero: for what his side throws, blasts, loot, the marks on the floor, and numbers over all of
    /// that.
    /// </summary>
    public const EBattleLayer BehindHero = EBattleLayer.Pet;

    static readonly OrderedDictionary<EBattleLayer, int> orderDic = new()
    {
        [EBattleLayer.BehindFloors] = -700,
        [EBattleLayer.PlayerBehind] = 0,
        [EBattleLayer.Block] = 200,
        [EBattleLayer.SearchPoint] = 300,
        [EBattleLayer.GroundTrap] = 500,
        [EBattleLayer.Player] = 1000,
        [EBattleLayer.Pet] = 950,
        [EBattleLayer.Enemy1] = 900,
        [EBattleLayer.Enemy2] = 800,
        [EBattleLayer.Enemy3] = 700,
        [EBattleLayer.Vehicle] = 1010,
        [EBattleLayer.SearchDrop] = 1100,
        [EBattleLayer.PlayerForward] = 2000,
        [EBattleLayer.Shadow] = 3000,
        [EBattleLayer.FlyMoney] = 4000,
        [EBattleLayer.Drone] = 5000,
        [EBattleLayer.Bullet] = 6000,
        [EBattleLayer.Bomb] = 7000,
        [EBattleLayer.HitNum] = 8000,
    };

    readonly Dictionary<EBattleLayer, SceneObject> layers = [];

    /// <summary>What the layers are copies of: an object with a sorting group.</summary>
    public SceneObject originLayer = null!;

    public static SceneObject GetLayer(EBattleLayer layer)
    {
        if (Instance.layers.TryGetValue(layer, out SceneObject? found)) return found;
        DLog.LogError($"BattleRoot layer {layer} not found");
        return null!;
    }

    public static int GetSortingOrder(EBattleLayer layer) => orderDic.GetValueOrDefault(layer);

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach ((EBattleLayer layer, int order) in orderDic)
        {
            SceneObject child = layers[layer] = Copier.Copy(originLayer, Owner);
            child.ResetPlace();
            child.Name = layer.ToString();
            child.Get<SortingGroup>()!.Order = order;
        }
    }
}
