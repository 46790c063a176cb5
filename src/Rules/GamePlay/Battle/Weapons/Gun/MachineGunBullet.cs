using Engine.Physics;
using Engine.UI;

namespace GamePlay.Battle;

[Bullet("MachineGunBullet")]
public sealed class MachineGunBullet : BulletState
{
    internal const string SplintersPath = "Assets/Bundles/Prefabs/Battle/Effect/Splinters.prefab";

    /// <summary>The share of a shot's way that has to lead up or down for it to come to a floor.</summary>
    const float Flat = 0.2f;

    /// <summary>The depth in the cut floor at which the hole shows.</summary>
    const float Depth = 0.3f;

    /// <summary>How much of a bullet shows beyond a floor, where the hero doesn't fight.</summary>
    const float Beyond = 0.5f;

    static int floors;

    /// <summary>The place at which the bullet comes through a floor.</summary>
    Vector2 hole;

    /// <summary>The time at which it does; endless without a floor.</summary>
    float holeTime;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FanOut(tweenData.dir, index, 0);
        SetAlpha(1);
        FindFloor();
    }

    public override void OnUpdate(float dt)
    {
        if (timeElapsed < holeTime) return;
        holeTime = float.PositiveInfinity;
        SetAlpha(Beyond);
        if (PoolManager.Get(SplintersPath, EPoolType.Battle, true) is not { } splinters) return;
        splinters.SetParent(BattleRoot.GetLayer(EBattleLayer.PlayerBehind), false);
        splinters.Position = hole;
    }

    public override void OnHit(UnitState unit)
    {
        DLog.Log("机枪子弹命中");
        SingleDamage(unit);
    }

    void SetAlpha(float alpha) => prefab!.GetOrAdd<CanvasGroup>().Alpha = alpha;

    /// <summary>A shot through a floor flies behind floors and lamps, and leaves a hole where it came through.</summary>
    void FindFloor()
    {
        holeTime = float.PositiveInfinity;
        if (MathF.Abs(tweenData.dir.Y) < Flat) return;
        if (floors == 0) floors = Layers.Mask(Constants.LAYER_GROUND);
        if (!Space.Cast(GetPosition(), tweenData.dir, RealSpeed * duration, out RayHit hit, floors)) return;
        hole = hit.Point + tweenData.dir * Depth;
        holeTime = hit.Distance / RealSpeed;
        prefab!.SetParent(BattleRoot.GetLayer(EBattleLayer.BehindFloors), true);
    }
}
