namespace GamePlay.Battle;

/// <summary>Dynamite on its way to where the hero stood. It hurts nobody before it lies on the ground.</summary>
[Bullet("Boss5Bullet")]
public sealed class Boss5Bullet : ThrowBullet
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        MissToGround = false;
    }

    public override bool CanHit(UnitState unit) => false;

    public override void OnRemove()
    {
        (skill as Boss5Skill)?.CreateBombBullet(this);
        base.OnRemove();
    }

    protected override Vector2 GetTargetPos(UnitState? target) => MapObj.FindImpact(target?.GetPosition() ?? GetPosition());
}
