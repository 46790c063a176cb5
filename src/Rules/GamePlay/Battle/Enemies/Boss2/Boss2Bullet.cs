namespace GamePlay.Battle;

/// <summary>The body of a charging boss. Doors burst.</summary>
[Bullet("Boss2Bullet")]
public sealed class Boss2Bullet : BulletState
{
    public override void OnHit(UnitState unit)
    {
        if (unit.CharType == ECharType.Door) unit.ModResource(new(-999999, 0), default, true);
        else SingleDamage(unit);
    }
}
