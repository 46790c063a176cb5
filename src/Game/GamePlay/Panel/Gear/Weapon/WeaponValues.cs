using ConfigData;

namespace GamePlay.Panel;

/// <summary>Finds the values of a weapon.</summary>
static class WeaponValues
{
    /// <summary>
    /// What a hit takes at a level, as the numbers over the enemies tell it. Bullets, blasts and traps have different shares of the weapon's
    /// damage.
    /// </summary>
    public static float GetDamage(int weaponId, EWeaponProperty property, int level)
    {
        Skill.Data skill = Skill.Get(weaponId)!, shooter = Helper(skill) is { } helper ? Skill.Get(helper.Skills[0])! : skill;
        // The kinds of damage are 1 for bullets, 2 for blasts and 3 for traps.
        (int kind, float share) = property switch
        {
            EWeaponProperty.BombAttack => (2, Bomb.Get(Bullet.Get(skill.BulletKeyId)!.BombIds[0])!.BombAtk1),
            EWeaponProperty.TrapAttack => (3, Trap.Get(Bullet.Get(skill.BulletKeyId)!.TrapIds[0])!.TrapAtk),
            _ => (1, shooter.Atk * shooter.Atk1),
        };
        return share * NumericalManager.Instance.unitNumerical.GetWeaponDmgByLv((EWeaponType)weaponId, level, kind);
    }

    /// <summary>False for the shield, which neither shoots nor calls anybody: its damage is what the cards of a battle make it deal.</summary>
    public static bool StrikesByItself(int weaponId) => Skill.Get(weaponId) is { BulletKeyId: > 0 } or { SummonerKeyId: > 0 };

    /// <summary>A value that its level doesn't change. Null, with a line in the log, when the weapon's rows have no such value.</summary>
    public static float? Get(int weaponId, EWeaponProperty property)
    {
        Skill.Data skill = Skill.Get(weaponId)!;
        switch (property)
        {
            case EWeaponProperty.CD: return skill.Cd * (skill.CdDelta + 1);
            case EWeaponProperty.AtkRange: return skill.AtkRange;
            case EWeaponProperty.BombRange: return BombRange(skill);
            case EWeaponProperty.LifeTime: return LifeTime(skill);
            default: return Missing($"未知的属性类型[{property}]");
        }
    }

    static float? BombRange(Skill.Data skill)
    {
        if (Bullet.Get(skill.BulletKeyId) is not { } bullet) return Missing($"属性[爆炸范围] 技能[{skill.SkillId}]不存在子弹ID");
        return bullet.BombIds is [int bomb, ..] ? Bomb.Get(bomb)!.BombRange : Missing($"属性[爆炸范围] 技能[{skill.SkillId}] 子弹[{bullet.KeyId}]不存在爆炸ID");
    }

    static float? LifeTime(Skill.Data skill)
    {
        if (Summoner.Get(skill.SummonerKeyId) is not { } summoner) return Missing($"属性[持续时间] 技能[{skill.SkillId}]不存在召唤物");
        return Helper(skill)?.LifeTime ?? Missing($"属性[持续时间] 技能[{skill.SkillId}] 召唤器[{summoner.KeyId}]不存在召唤物");
    }

    /// <summary>The first that a weapon calls, if it calls any.</summary>
    static CharacterProperty.Data? Helper(Skill.Data skill) =>
        Summoner.Exist(skill.SummonerKeyId) && Summoner.Get(skill.SummonerKeyId)!.CharIds is [int helper, ..]
            ? CharacterProperty.Get(Character.Get(helper)!.BaseProperty[0])
            : null;

    static float? Missing(string what)
    {
        DLog.LogError(what);
        return null;
    }
}
