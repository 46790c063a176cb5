using ConfigData;

namespace GamePlay.Panel;

/// <summary>Finds the values of a weapon that its level doesn't change.</summary>
static class WeaponValues
{
    /// <summary>Null, with a line in the log, when the weapon's rows have no such value.</summary>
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
        return summoner.CharIds is [int helper, ..]
            ? CharacterProperty.Get(Character.Get(helper)!.BaseProperty[0])!.LifeTime
            : Missing($"属性[持续时间] 技能[{skill.SkillId}] 召唤器[{summoner.KeyId}]不存在召唤物");
    }

    static float? Missing(string what)
    {
        DLog.LogError(what);
        return null;
    }
}
