using Engine.UI;

namespace GamePlay.Battle;

/// <summary>A blade that circles its caster: the object turns, its first child sits out on the ring.</summary>
[Bullet("OrbitingBullet")]
public sealed class OrbitingBullet : BulletState
{
    bool isMainBullet;
    FloorEdge edge = null!;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        RefreshTransform();
        isMainBullet = true;
        edge = prefab!.GetOrAdd<FloorEdge>();
        tweenData.followPoint = Params.Sum<ParamData>(Data.Param).point == 1 ? Constants.BATTLE_POINT_FIRE_KEY : Constants.BATTLE_POINT_MIDDLE_KEY;
    }

    public override void OnStart()
    {
        base.OnStart();
        FindFloor();
    }

    public override void OnUpdate(float dt) => FindFloor();

    public override bool CanHit(UnitState unit)
    {
        bool isBelowFloor = edge.Height is { } floor && unit.PointAt(Constants.BATTLE_POINT_TOP_KEY).Y < floor;
        return !isBelowFloor && base.CanHit(unit);
    }

    /// <summary>A larger blade grows both ways on a ring that stays as wide as it was: whoever stands close is still hit.</summary>
    public override void RefreshTransform()
    {
        SetScale(skill.Data.BulletScale);
        prefab!.Children[0].LocalPosition = new(0, skill.Data.BulletOffsetY / skill.Data.BulletScale);
    }

    /// <summary>Pales with its caster, wherever he has gone meanwhile.</summary>
    public void Fade(float alpha)
    {
        prefab!.GetOrAdd<CanvasGroup>().Alpha = alpha;
        tween(timeElapsed, 0, this, target);
    }

    /// <summary>Makes the blades of a ring one body: whom one has hit is safe from all for a while.</summary>
    public void SetMainBullet(BulletState main)
    {
        isMainBullet = false;
        hitRecords = main.hitRecords;
    }

    public override void ReduceHitRecordTime(int index, float time)
    {
        if (isMainBullet) base.ReduceHitRecordTime(index, time);
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);

    /// <summary>The ring passes behind the floor on which its caster stands, and cuts nobody below.</summary>
    void FindFloor() => edge.Height = MapObj.FindGround(GetPosition(), out Vector2 ground) ? ground.Y : null;

    public record struct ParamData
    {
        /// <summary>1 puts the ring around the muzzle.</summary>
        [Latest] public int point;
    }
}
