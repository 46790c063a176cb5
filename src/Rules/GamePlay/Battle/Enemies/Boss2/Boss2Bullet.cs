namespace GamePlay.Battle;

/// <summary>Stands for the body of Ramcap while he charges: whoever it touches is hit, and doors burst.</summary>
[Bullet("Boss2Bullet")]
public sealed class Boss2Bullet : BulletState
{
    public override void OnHit(UnitState unit)
    {
        if (unit.CharType == ECharType.Door) unit.ModResource(new(-Boss2CharState_Skill2.BreakingDamage, 0), default, true);
        else SingleDamage(unit);
    }
}
