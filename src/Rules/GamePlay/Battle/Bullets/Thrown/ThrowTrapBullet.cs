namespace GamePlay.Battle;

/// <summary>Hits nobody on its way, and leaves its bombs and traps where it lands.</summary>
[Bullet("ThrowTrapBullet")]
public sealed class ThrowTrapBullet : ThrowBaseBullet
{
    public override bool CanHit(UnitState unit) => false;

    public override void OnRemove()
    {
        base.OnRemove();
        BombDamage();
        TryAddTrap();
    }
}
