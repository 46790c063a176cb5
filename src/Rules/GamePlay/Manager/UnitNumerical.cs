using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Manager;

/// <summary>
/// The formulas that make a unit's numbers out of its base stats and its bonuses. Battles keep one for each side and calculate
/// it anew with every buff.
/// </summary>
public sealed class UnitNumerical
{
    /// <summary>The health before the battle's factor for this side; see <see cref="Hp"/>.</summary>
    public float hp;

    /// <summary>The ladder opponent that this stands for; 0 for the player himself.</summary>
    public int rankIndex;

    RobotProperty.Data? robotProperty;

    /// <summary>How strong the battle makes this side; null outside of battles.</summary>
    public RobotProperty.Data? RobotProperty
    {
        get => BattleManager.Instance is { inBattle: true } ? robotProperty : null;
        set => robotProperty = value;
    }

    public float Atk { get; set; }
    public float Hp => RobotProperty is { } row ? hp * row.HpDelta : hp;
    public float Speed { get; set; }

    /// <summary>The bonus in <see cref="Speed"/>, as a rate.</summary>
    public float SpeedDelta { get; set; }
    public float CritRatio { get; set; }

    /// <summary>What a critical hit deals, as a multiple.</summary>
    public float Crit { get; set; }
    public Dictionary<ESeriesType, float> SeriesAtk { get; set; } = [];
    public Dictionary<EWeaponType, float> WeaponBulletDmg { get; set; } = [];
    public Dictionary<EWeaponType, float> WeaponBombDmg { get; set; } = [];
    public Dictionary<EWeaponType, float> WeaponTrapDmg { get; set; } = [];
    public Dictionary<ESeriesType, float> SeriesCritRatio { get; set; } = [];
    public Dictionary<ESeriesType, float> SeriesCrit { get; set; } = [];
    public Dictionary<EWeaponType, float> WeaponCritRatio { get; set; } = [];
    public Dictionary<EWeaponType, float> WeaponCrit { get; set; } = [];
    public CommonProperty AllCommonProperty { get; set; } = new();
    public float SurvivorAtkDelta { get; set; }

    /// <summary>Sets everything, and gives the attack.</summary>
    public float Calc(CharacterProperty.Data charData, CommonProperty commonProperty, int partLvUpAtk, Dictionary<int, int> weaponLevel)
    {
        AllCommonProperty = commonProperty;
        Atk = (commonProperty.Atk + (charData.Atk + partLvUpAtk)) * (1 + charData.AtkDelta);
        hp = (commonProperty.Hp + charData.Hp) * (1 + charData.HpDelta);
        SpeedDelta = commonProperty.Speed;
        Speed = (1 + commonProperty.Speed) * charData.Speed;
        CritRatio = charData.CritRatio + commonProperty.CritRatio;
        Crit = charData.Crit + commonProperty.Crit;
        SurvivorAtkDelta = commonProperty.survivorAtkDelta;
        foreach (ESeriesType series in NumericalManager.AllSeries)
        {
            int index = (int)series;
            SeriesAtk[series] = (Atk + charData.AtkSeries[index]) * (1 + charData.AtkDeltaSeries[index]);
            SeriesCritRatio[series] = CritRatio + charData.CritRatioSeris[index];
            SeriesCrit[series] = Crit + charData.CritSeris[index];
        }
        foreach (EWeaponType type in NumericalManager.AllWeaponType)
        {
            Skill.Data skill = Skill.Get((int)type)!;
            int level = weaponLevel.GetValueOrDefault((int)type, 1);
            WeaponBulletDmg[type] = GetWeaponDmgByLv(type, level, 1);
            WeaponBombDmg[type] = GetWeaponDmgByLv(type, level, 2);
            WeaponTrapDmg[type] = GetWeaponDmgByLv(type, level, 3);
            WeaponCritRatio[type] = SeriesCritRatio[(ESeriesType)skill.Series] + skill.CritRatio;
            WeaponCrit[type] = SeriesCrit[(ESeriesType)skill.Series] + skill.Crit;
        }
        return Atk;
    }

    /// <summary>The base damage of one hit. However much the target resists, it never heals by it.</summary>
    public float GetBattleDmgByWeapon(
        EWeaponType weaponType, ESeriesType series, float baseDelta, float stoneMagicAtkDelta, float[] delta, DamageType damageType)
    {
        float extra = damageType switch { DamageType.Bomb => AllCommonProperty.BombAtk, DamageType.Trap => AllCommonProperty.TrapAtk, _ => 0 };
        return SeriesAtk[series] * baseDelta * Math.Max(Rate(series, weaponType) + stoneMagicAtkDelta + delta[(int)series] + extra, 0);
    }

    /// <summary>What a weapon's bullets (1), explosions (2) or traps (3) deal at a level.</summary>
    public float GetWeaponDmgByLv(EWeaponType type, int lv, int t)
    {
        ESeriesType series = (ESeriesType)Skill.Get((int)type)!.Series;
        float damage = SeriesAtk[series] * WeaponManager.GetWeaponAtkDelta((int)type, lv), rate = Rate(series, type);
        return t switch
        {
            1 => damage * rate,
            2 => damage * (rate + AllCommonProperty.BombAtk),
            3 => damage * (rate + AllCommonProperty.TrapAtk),
            _ => 0,
        };
    }

    float Rate(ESeriesType series, EWeaponType type) =>
        1 + AllCommonProperty.seriesAtk.GetValueOrDefault(series) + AllCommonProperty.weaponDmg.GetValueOrDefault(type);
}
