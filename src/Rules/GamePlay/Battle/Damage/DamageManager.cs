using ConfigData;

namespace GamePlay.Battle;

/// <summary>Collects the hits of a frame and deals them out in the next physics step, in their order.</summary>
public sealed class DamageManager : IBattleModule
{
    /// <summary>The most hits in a step. Hits may be answered by hits without end: what is beyond this waits for the next step.</summary>
    const int MostInStep = 1000;

    readonly Queue<DamageInfo> damageInfos = new(20);
    readonly Stack<DamageInfo> spareInfos = new(20);

    /// <summary>A copy of a unit's buffs, which are told of a hit one by one: some may come or go meanwhile.</summary>
    static readonly List<BuffObj> told = [];

    /// <param name="attacker">Who is to blame.</param>
    /// <param name="target">Who is hit; nothing happens to a unit that can't be attacked now.</param>
    /// <param name="skill">The skill behind the hit.</param>
    /// <param name="obj">What hit: a bullet, bomb, trap, buff or effect.</param>
    /// <param name="damage">What it brings along.</param>
    /// <param name="type">The kind of <paramref name="obj"/>.</param>
    /// <param name="damageDegree">Where the hit came from.</param>
    /// <param name="criticalRate">The skill's chance of a critical hit.</param>
    /// <param name="tags">What kind of hit it is; a list that nobody changes.</param>
    /// <param name="bulletHp">Hits that a bullet has left.</param>
    /// <param name="extendDamageData">What cards have added to a bullet.</param>
    public void DoDamage(UnitState attacker, UnitState target, SkillObj skill, object obj, Damage damage, DamageType type, float damageDegree,
        float criticalRate, DamageInfoTag[] tags, int bulletHp = 0, ExtendDamageData extendDamageData = default)
    {
        if (target.IsAtkIgnore()) return;
        if (!spareInfos.TryPop(out DamageInfo? info)) info = new();
        info.Set(attacker, target, skill, obj, type, damage, damageDegree, criticalRate, tags, bulletHp, extendDamageData);
        damageInfos.Enqueue(info);
    }

    public override void Update(float dt) { }

    public override void FixedUpdate(float dt)
    {
        for (int i = 0; i < MostInStep && damageInfos.TryDequeue(out DamageInfo? info); i++)
        {
            try { DealWithDamage(info); }
            catch (Exception exception) { DLog.LogError($"DamageManager.DealWithDamage: {exception}"); }
            spareInfos.Push(info);
        }
    }

    public override void ExitBattle() { }

    public static void DealWithDamage(DamageInfo info)
    {
        if (info.defender is not { dead: false } defender) return;
        UnitState attacker = info.attacker;
        foreach (BuffObj buff in BuffsOf(attacker)) buff.OnHit(buff, ref info, defender);
        foreach (BuffObj buff in BuffsOf(defender)) buff.OnBeHurt(buff, ref info, attacker);

        info.RealDamage = info.DamageValue();
        if (info.CanDefenderBeKilled(info.isHeal()))
        {
            foreach (BuffObj buff in BuffsOf(attacker)) buff.OnKill(buff, ref info, defender);
            foreach (BuffObj buff in BuffsOf(defender)) buff.OnBeKilled(buff, ref info, attacker);
            info.skill.OnKillTarget(defender, info);
        }
        attacker.GetSummonerRootOwner().data?.RecordDamageValue(info);

        if (info.IsImmune)
        {
            DLog.Log("免伤");
            defender.ShowTips(new ResourceArgs { isImmune = true });
            return;
        }
        if (info.isMiss)
        {
            DLog.Log("闪避");
            defender.ShowTips(new ResourceArgs { isMiss = true });
            return;
        }
        Apply(info, attacker, defender);
        if (defender.dead) attacker.OnBeKilled(defender);
        // The tick of a buff gives none: it would renew itself for ever.
        if (Array.IndexOf(info.tags, DamageInfoTag.periodDamage) < 0)
        {
            foreach (BuffTemplate.Data buff in info.addBuffs)
                if (!defender.dead) defender.AddBuff(attacker, info.skill, buff);
        }
        DLog.LogFormat("{0}用{1}技能对{2}造成伤害{3}", attacker.GetName(), info.skill.Data.Name, defender.GetName(), -info.RealDamage);
    }

    static void Apply(DamageInfo info, UnitState attacker, UnitState defender)
    {
        ResourceArgs args = new() { isCrit = info.isCrit, isInstantKill = info.isInstantKill };
        // An enemy's hit is of one element, a hero's may be of several.
        if (attacker.race == ERace.Enemy)
        {
            defender.ModResource(new(-info.RealDamage, 0), args with { seriesType = (ESeriesType)info.skill.Data.Series }, true);
        }
        else if (attacker.race == ERace.Player)
        {
            for (int i = 0; i < info.FinalSerisDmg.Length; i++)
            {
                int damage = (int)MathF.Round(info.FinalSerisDmg[i]);
                if (damage > 0 && !defender.dead) defender.ModResource(new(-damage, 0), args with { seriesType = (ESeriesType)i }, true);
            }
        }
        else
        {
            DLog.LogError($"DamageManager.DealWithDamage attacker[{attacker.Id}]的阵营[{attacker.race}]无法");
        }
    }

    static List<BuffObj> BuffsOf(UnitState unit)
    {
        told.Clear();
        foreach (BuffObj buff in unit.buffs.Values)
            if (buff.buffModel != null) told.Add(buff);
        return told;
    }
}
