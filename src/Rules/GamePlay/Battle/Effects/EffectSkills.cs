using ConfigData;

namespace GamePlay.Battle;

/// <summary>What effects do with further skills of their owner, which their cards name by the keys of their rows.</summary>
static class EffectSkills
{
    public static void Learn(UnitState owner, List<int>? skillIds)
    {
        foreach (int id in skillIds ?? []) owner.LearnSkill(id);
    }

    /// <summary>Joins two lists, either of which may be missing.</summary>
    public static List<T> Join<T>(List<T>? first, List<T>? second) => [.. first ?? [], .. second ?? []];

    /// <summary>Chooses between the ids of two rows: the later one's holds, when it has one.</summary>
    public static int Latest(int old, int more) => more > 0 ? more : old;

    /// <summary>The owner's skill of a row; null when he hasn't learnt it.</summary>
    public static SkillObj? Find(UnitState owner, int skillId) => Skill.Get(skillId) is { } row ? owner.GetSkillObj(row.SkillId) : null;

    /// <summary>The named skills start to fire at once, whatever their cooldown, if there is anybody to aim at.</summary>
    /// <param name="owner">Whose skills they are.</param>
    /// <param name="skillIds">The keys of their rows.</param>
    /// <param name="from">The bullet that sets them off; some fire from where it is.</param>
    public static void FireNow(UnitState owner, List<int>? skillIds, BulletState? from = null)
    {
        if (skillIds == null) return;
        foreach (int id in skillIds)
        {
            if (Find(owner, id) is not { } skill) continue;
            skill.RefreshTarget();
            if (skill.target == null) continue;
            skill.triggerBullet = from;
            skill.OnTrigger();
        }
    }

    /// <summary>One volley beside the skill's own rounds, if there is anybody to aim at.</summary>
    public static void Volley(SkillObj skill)
    {
        skill.RefreshTarget();
        if (skill.target != null) skill.AddBullet();
    }

    /// <summary>One volley of the named skills at somebody.</summary>
    public static void Volley(UnitState owner, List<int>? skillIds, UnitState? target)
    {
        if (skillIds == null || target == null) return;
        foreach (int id in skillIds)
        {
            if (Find(owner, id) is not { } skill) continue;
            skill.target = target;
            skill.AddBullet();
        }
    }

    /// <summary>Sets off the bombs of the named skills at one place.</summary>
    public static void BombAt(UnitState owner, List<int>? skillIds, Vector2 position, BulletState? bullet, UnitState? mainTarget = null)
    {
        if (skillIds == null) return;
        foreach (int id in skillIds) BombAt(owner, id, position, bullet, mainTarget);
    }

    /// <summary>Sets off the bombs of a skill at a place.</summary>
    public static void BombAt(UnitState owner, int skillId, Vector2 position, BulletState? bullet, UnitState? mainTarget = null)
    {
        BattleManager battle = BattleManager.Instance;
        if (Find(owner, skillId) is not { } skill || battle.propertyManager.GetBulletProp(owner.Id, Skill.Get(skillId)!.BulletKeyId) is not { } shot) return;
        foreach (int bomb in shot.BombIds) battle.bombs.AddBomb(skill, bullet, bomb, position, mainTarget);
    }

    /// <summary>The skill's summoner calls at once, to a place.</summary>
    public static void SummonNow(SkillObj? skill, Vector2 position) =>
        skill?.summoner?.ForceSummon(new() { hasBornPos = true, bornPos = position, numerical = skill.owner.unitNumerical });

    /// <summary>One buff for each type: what the listed ones of that type give together.</summary>
    public static Dictionary<int, BuffTemplate.Data> Buffs(List<int>? buffIds)
    {
        Dictionary<int, BuffTemplate.Data> buffs = [];
        foreach (int id in buffIds ?? [])
        {
            if (BuffTemplate.Get(id) is not { } row) continue;
            if (buffs.TryGetValue(row.BId, out BuffTemplate.Data? sum)) buffs[row.BId] = sum + row;
            else buffs[row.BId] = BuffTemplate.Copy(row)!;
        }
        return buffs;
    }
}
