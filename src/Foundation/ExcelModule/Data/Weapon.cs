/*
 * Keeps what a weapon is outside of battle, such as its quality, unlock level, parts and looks,
 * under an id that is also the id of its Skill.
 */
namespace ConfigData;

/// <summary>The hero's weapons. A weapon is a skill with a life outside of battle.</summary>
public class Weapon : Table<Weapon, int, Weapon.Data>
{
    public class Data : Row
    {
        [Label("技能id"), Key<Skill>] public int WeaponId;
        [Label("名称"), TextKey] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        /// <summary>
        /// The WeaponSkin row named here carries a WeaponId of its own, so the two tables have to
        /// agree.
        /// </summary>
        [Label("默认皮肤"), Key<WeaponSkin>] public int DefaultSkin;
        [Label("品质")] public EQuality Quality;
        [Label("是否显示")] public bool IsShow;
        [Label("解锁等级")] public int Unlock; // player level
        [Label("排序")] public int Sort;
        [Label("伤害系数")] public float AtkDelta;
        [Label("显示属性,伤害|冷却|射程|爆炸范围|持续时间")] public EWeaponProperty[] ShowProperties = [];
        [Label("配件"), Key<WeaponMod>] public int[] Mods = [];
        [Label("图标"), AssetPath] public string? Icon;
        [Label("已解锁预制体"), AssetPath] public string? UnlockPrefab;
    }
}
