using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// One hit, from the moment it lands until the target has lost its hit points. On the way the bus shows it to gems and cards,
/// which may change whatever they like. <see cref="DamageManager"/> uses records again: nobody keeps one.
/// </summary>
public sealed partial class DamageInfo
{
    /// <summary>The record itself, as the argument of its messages.</summary>
    readonly object[] message;

    public UnitState attacker = null!;
    public UnitState? defender;

    /// <summary>The caller's own list: only to be read.</summary>
    public DamageInfoTag[] tags = [];
    public Damage damage;

    /// <summary>The chance of a critical hit that the skill gave along.</summary>
    public float criticalRate;
    public bool isCrit;

    /// <summary>What a critical hit deals, as a multiple.</summary>
    public float crit;
    public bool isInstantKill, isMiss;

    /// <summary>The direction from which the hit came, in degrees from up, clockwise.</summary>
    public float degree;
    public DamageType damageType;

    // What hit: only the one that fits the type is set.
    public BombObj? bombObj;
    public TrapObj? trapObj;
    public BuffObj? buffObj;
    public BulletState? bullet;

    /// <summary>Hits that the bullet had left after this one.</summary>
    public int bulletHp;
    public ExtendDamageData extendDamageData;

    /// <summary>What the target gets on top.</summary>
    public readonly List<BuffTemplate.Data> addBuffs = [];
    public SkillObj skill = null!;

    /// <summary>What gems add to the rate of the damage.</summary>
    public float stoneMagicAtkDelta;

    /// <summary>The chance of a critical hit by which the formula decides.</summary>
    public float critRatio;

    /// <summary>The sum over all elements.</summary>
    public int FinalAtk;

    /// <summary>The attack by element, before everything that multiplies it.</summary>
    public readonly float[] SerisAtk = new float[6];

    /// <summary>The damage by element, after everything that multiplies it.</summary>
    public readonly float[] FinalSerisDmg = new float[6];

    /// <summary>The formula's answer, for kills and statistics.</summary>
    public int RealDamage;

    public DamageInfo() => message = [this];

    public bool IsImmune => defender!.immuneTime > 0;

    public bool isHeal() => Array.IndexOf(tags, DamageInfoTag.directHeal) >= 0 || Array.IndexOf(tags, DamageInfoTag.periodHeal) >= 0;

    /// <summary>Whether the hit would take the last hit point.</summary>
    public bool CanDefenderBeKilled(bool isHeal)
    {
        if (IsImmune || isHeal || isMiss) return false;
        return isInstantKill || RealDamage >= defender!.resource.healthPool;
    }

    /// <summary>Gives the target a buff along. Two of one type become one.</summary>
    public void AddBuff(int buffId)
    {
        if (BuffTemplate.Get(buffId) is not { } row) return;
        int place = addBuffs.FindIndex(buff => buff.BId == row.BId);
        if (place < 0) addBuffs.Add(row);
        else addBuffs[place] = BuffTemplate.Copy(addBuffs[place])! + row;
    }

    /// <summary>Changes the whole damage once the formula has set it, and the part of each element with it.</summary>
    public void ChangeFinalAtk(int value)
    {
        if (FinalAtk != 0) Scale((float)value / FinalAtk);
        FinalAtk = value;
    }

    /// <summary>Multiplies the damage once the formula has set it.</summary>
    public void ScaleFinal(float factor)
    {
        Scale(factor);
        SumUp();
    }

    /// <summary>The direction from one place to another: degrees from up, clockwise.</summary>
    public static float DegreeBetween(Vector2 from, Vector2 to) => (to - from).LengthSquared() < 1e-30f ? 0 : -Utils.AngleFromUp(to - from);

    internal void Set(UnitState attacker, UnitState defender, SkillObj skill, object obj, DamageType damageType, Damage damage, float damageDegree,
        float baseCriticalRate, DamageInfoTag[] tags, int bulletHp, ExtendDamageData extendDamageData)
    {
        (this.attacker, this.defender, this.skill, this.damageType) = (attacker, defender, skill, damageType);
        bullet = damageType == DamageType.Bullet ? obj as BulletState : null;
        bombObj = damageType == DamageType.Bomb ? obj as BombObj : null;
        trapObj = damageType == DamageType.Trap ? obj as TrapObj : null;
        buffObj = damageType == DamageType.Buff ? obj as BuffObj : null;
        (this.damage, degree, criticalRate, this.tags) = (damage, damageDegree, baseCriticalRate, tags);
        (this.bulletHp, this.extendDamageData) = (bulletHp, extendDamageData);
        isCrit = isInstantKill = isMiss = false;
        crit = critRatio = stoneMagicAtkDelta = 0;
        FinalAtk = RealDamage = 0;
        Array.Clear(SerisAtk);
        Array.Clear(FinalSerisDmg);
        addBuffs.Clear();
        AddBuffs(skill.Data.TargetBuffIds);
        if (bullet != null) AddBuffs(bullet.Data.TargetBuffIds);
        if (bombObj != null) AddBuffs(bombObj.data.TargetBuffIds);
    }

    void AddBuffs(int[] ids)
    {
        foreach (int id in ids) AddBuff(id);
    }
}
