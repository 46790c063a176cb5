using ConfigData;

namespace GamePlay.Manager;

/// <summary>The formulas that make a unit's numbers out of its base stats and its bonuses.</summary>
public sealed class UnitNumerical
{
    float hp;
    RobotProperty.Data? robotProperty;

    /// <summary>The ladder opponent that this stands for; 0 for the player himself.</summary>
    public int rankIndex;

    /// <summary>How strong the battle makes this side; null outside of battles.</summary>
    public RobotProperty.Data? RobotProperty { get => robotProperty; set => robotProperty = value; }

    public float Atk { get; set; }
    public float Hp => hp;
    public float Speed { get; set; }
    public float SpeedDelta { get; set; }
    public float CritRatio { get; set; }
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

    public float Calc(CharacterProperty.Data charData, CommonProperty commonProperty, int partLvUpAtk, Dictionary<int, int> weaponLevel) => Atk = hp = 0;

    public float GetBattleDmgByWeapon(EWeaponType weaponType, ESeriesType series, float baseDelta, float stoneMagicAtkDelta, float[] delta, DamageType damageType) => 0;
    public float GetWeaponDmgByLv(EWeaponType type, int lv, int t) => 0;
}
