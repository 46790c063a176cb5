namespace GamePlay.Battle;

/// <summary>Does nothing but set off its bombs.</summary>
[Bullet("SurvivorHomingBullet")]
public sealed class SurvivorHomingBullet : HomingBullet
{
    protected override void TryHit(UnitState? unit) => BombDamage();
}
