namespace GamePlay.Battle;

/// <summary>Takes the place of a blade of a ring and flies on outwards.</summary>
[Bullet("LightsaberLineFlyBullet")]
public sealed class LightsaberLineFlyBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        SceneObject blade = prefab!, old = fromBullet!.prefab!;
        blade.Position = old.Position;
        blade.LocalAngle = old.LocalAngle;
        blade.LocalScale = old.LocalScale;
        blade.Children[0].LocalPosition = new(0, skill.Data.BulletOffsetY / old.LocalScale.Y);
        tweenData.posLast = blade.Position;
        tweenData.dir = Utils.RotateByZ(Vector2.UnitY, blade.LocalAngle);
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
