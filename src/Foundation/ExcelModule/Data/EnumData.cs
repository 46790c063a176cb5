/*
 * Collects enum members by reflection, once, when the static fields of the class are initialised,
 * and keeps them in one array for each enum. The fields are filled through Members, so callers
 * read ready arrays without paying for reflection again. The arrays are shared and readonly
 * protects only the reference, so a caller that wants to sort or change one needs its own copy. A
 * new enum has no array until a field is added for it here.
 */
using System.Reflection;

namespace ConfigData;

/// <summary>The members of every enum, in the order in which they are declared.</summary>
public static class EnumData
{
    public static readonly ESample[] ESamples = Members<ESample>();
    public static readonly EBattleType[] EBattleTypes = Members<EBattleType>();
    public static readonly EFunction[] EFunctions = Members<EFunction>();
    public static readonly EParamType[] EParamTypes = Members<EParamType>();
    public static readonly ERace[] ERaces = Members<ERace>();
    public static readonly ESkinPart[] ESkinParts = Members<ESkinPart>();
    public static readonly EBulletPath[] EBulletPaths = Members<EBulletPath>();
    public static readonly EFindTarget[] EFindTargets = Members<EFindTarget>();
    public static readonly EBulletRotate[] EBulletRotates = Members<EBulletRotate>();
    public static readonly ECharType[] ECharTypes = Members<ECharType>();
    public static readonly EBufferTrigger[] EBufferTriggers = Members<EBufferTrigger>();
    public static readonly EWaveBornType[] EWaveBornTypes = Members<EWaveBornType>();
    public static readonly EQuality[] EQualities = Members<EQuality>();
    public static readonly EBattleMoneyFlyTo[] EBattleMoneyFlyTos = Members<EBattleMoneyFlyTo>();
    public static readonly EBattleLearnType[] EBattleLearnTypes = Members<EBattleLearnType>();
    public static readonly EBattleMoneyType[] EBattleMoneyTypes = Members<EBattleMoneyType>();
    public static readonly EMoneyType[] EMoneyTypes = Members<EMoneyType>();
    public static readonly EEquipPart[] EEquipParts = Members<EEquipPart>();
    public static readonly ECheckTrigger[] ECheckTriggers = Members<ECheckTrigger>();
    public static readonly EDiff[] EDiffs = Members<EDiff>();
    public static readonly EMoveType[] EMoveTypes = Members<EMoveType>();
    public static readonly EWeaponProperty[] EWeaponProperties = Members<EWeaponProperty>();
    public static readonly ESeriesType[] ESeriesTypes = Members<ESeriesType>();
    /// <summary>
    /// A place in the array is not the value: ALL (-1) is at 0, NONE (0) at 1 and MACHINE_GUN (100)
    /// at 2.
    /// </summary>
    public static readonly EWeaponType[] EWeaponTypes = Members<EWeaponType>();
    public static readonly EEnemyLayer[] EEnemyLayers = Members<EEnemyLayer>();
    public static readonly EEnemyType[] EEnemyTypes = Members<EEnemyType>();
    public static readonly EModTaskType[] EModTaskTypes = Members<EModTaskType>();
    public static readonly ETaskType[] ETaskTypes = Members<ETaskType>();
    public static readonly ETaskSystem[] ETaskSystems = Members<ETaskSystem>();
    public static readonly ESummonType[] ESummonTypes = Members<ESummonType>();
    public static readonly EPrivilegeCardType[] EPrivilegeCardTypes = Members<EPrivilegeCardType>();
    public static readonly EBuyType[] EBuyTypes = Members<EBuyType>();
    public static readonly EEveryPeriodType[] EEveryPeriodTypes = Members<EEveryPeriodType>();

    /// <summary>
    /// Enum members are public static fields, while the number inside an enum is an instance field,
    /// so these flags keep it out. GetValue takes null because a static field has no object, and
    /// the cast unboxes the member. Enum.GetValues would sort by unsigned value and put a -1 such
    /// as EEquipPart.None last; here it comes first.
    /// </summary>
    static T[] Members<T>() where T : struct, Enum =>
        [.. typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static).Select(member => (T)member.GetValue(null)!)];
}
