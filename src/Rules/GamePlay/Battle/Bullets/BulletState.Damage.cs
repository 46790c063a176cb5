namespace GamePlay.Battle;

// What a bullet does to those it meets.
public partial class BulletState
{
    static readonly DamageInfoTag[] directDamage = [DamageInfoTag.directDamage];

    /// <summary>Hurts one unit.</summary>
    public void SingleDamage(UnitState unit)
    {
        extendDamageData.effectAddDelta = skill.AtkFinalDelta;
        battleManager.damageManager.DoDamage(caster, unit, skill, this, new(caster.GetChar()!.Prop.Atk, 0, 0, 1), DamageType.Bullet,
            DamageInfo.DegreeBetween(GetPosition(), unit.GetPosition()), skill.Data.CritRatio, directDamage, hp, extendDamageData);
    }

    /// <summary>Sets off the row's bombs where the bullet is; false when it has none.</summary>
    public bool BombDamage()
    {
        if (Data.BombIds is not { Length: > 0 } bombs) return false;
        foreach (int id in bombs) battleManager.bombs.AddBomb(skill, this, id, GetPosition(), target);
        return true;
    }

    /// <summary>Leaves the row's traps where the bullet is.</summary>
    public void TryAddTrap()
    {
        foreach (int id in Data.TrapIds) battleManager.traps.AddTrap(skill, id, GetPosition());
    }
}
