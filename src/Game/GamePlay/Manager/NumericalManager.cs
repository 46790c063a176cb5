/*
 * Gives the rest of the game one place to read the player's computed numbers. It extends
 * SingletonObject and not SingletonMgr, so it names no save data type of its own. The short
 * properties hold nothing themselves: each reads unitNumerical at the moment of the call. A value
 * changed there during a battle is therefore seen by every reader of these properties.
 */
namespace GamePlay.Manager;

/// <summary>The player's numbers, always up to date with his gems, rooms, suits, parts and weapons.</summary>
public sealed class NumericalManager : SingletonObject<NumericalManager>
{
    /// <summary>
    /// The field is readonly but the list is not: adding or removing an entry would change it for
    /// all readers.
    /// </summary>
    public static readonly List<ESeriesType> AllSeries = [ESeriesType.PHY, ESeriesType.FIR, ESeriesType.ICE, ESeriesType.TOX, ESeriesType.ELE, ESeriesType.NRG];

    public static readonly List<EWeaponType> AllWeaponType =
    [
        EWeaponType.MACHINE_GUN, EWeaponType.INCENDIARY_GRENADE, EWeaponType.ICE_BLOCK, EWeaponType.DRONE, EWeaponType.SHARP_BLADE, EWeaponType.LIGHTSABER,
        EWeaponType.LASER_EMITTER, EWeaponType.ROBOT, EWeaponType.ARMOR, EWeaponType.CALL_THUNDER, EWeaponType.POISON_NOVA,
    ];

    /// <summary>
    /// Starts as an empty object, so it can be read before any calculation; only this class can
    /// replace it.
    /// </summary>
    public CommonProperty AllCommonProperty { get; private set; } = new();

    /// <summary>One object for the lobby, the hero and his pets; battles change its values.</summary>
    public UnitNumerical unitNumerical { get; private set; } = new();

    /// <summary>
    /// Reads through on each access, so a caller that needs a value from before a battle has to
    /// copy it first.
    /// </summary>
    public float Atk => unitNumerical.Atk;
    public float Hp => unitNumerical.Hp;
    public float Speed => unitNumerical.Speed;
    public float SpeedDelta => unitNumerical.SpeedDelta;
    public float CritRatio => unitNumerical.CritRatio;
    public float Crit => unitNumerical.Crit;
    public Dictionary<ESeriesType, float> SeriesAtk => unitNumerical.SeriesAtk;
    public Dictionary<EWeaponType, float> WeaponBulletDmg => unitNumerical.WeaponBulletDmg;
    public Dictionary<EWeaponType, float> WeaponBombDmg => unitNumerical.WeaponBombDmg;
    public Dictionary<EWeaponType, float> WeaponTrapDmg => unitNumerical.WeaponTrapDmg;
    public Dictionary<ESeriesType, float> SeriesCritRatio => unitNumerical.SeriesCritRatio;
    public Dictionary<ESeriesType, float> SeriesCrit => unitNumerical.SeriesCrit;
    public Dictionary<EWeaponType, float> WeaponCritRatio => unitNumerical.WeaponCritRatio;
    public Dictionary<EWeaponType, float> WeaponCrit => unitNumerical.WeaponCrit;
    public Dictionary<ESeriesType, string> GetSeriesName => [];

    public void Init() { }
    public void ReCalc(object[] args) { }
    public string ShowDetail() => "";
}
