using ConfigData;

namespace GamePlay.Battle;

/// <summary>What effects do with further skills of their owner, which their cards name.</summary>
static class EffectSkills
{
    public static void Learn(UnitState owner, List<int>? skillIds)
    {
        foreach (int id in skillIds ?? []) owner.LearnSkill(id);
    }

    /// <summary>Joins two lists, either of which may be missing.</summary>
    public static List<int> Join(List<int>? first, List<int>? second) => [.. first ?? [], .. second ?? []];

    /// <summary>Sets off the bombs of the named skills at one place.</summary>
    public static void BombAt(UnitState owner, List<int> skillIds, Vector2 position, BulletState? bullet)
    {
        BattleManager battle = BattleManager.Instance;
        foreach (int id in skillIds)
        {
            if (Skill.Get(id) is not { } row || owner.GetSkillObj(row.SkillId) is not { } skill) continue;
            if (battle.propertyManager.GetBulletProp(owner.Id, row.BulletKeyId) is not { } shot) continue;
            foreach (int bomb in shot.BombIds) battle.bombs.AddBomb(skill, bullet, bomb, position);
        }
    }
}
