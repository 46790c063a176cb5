/*
 * Lists the skins of the weapons, each bound to one weapon, with its pictures, its models for
 * screens and battles, what unlocks it and the bonuses it brings.
 */
namespace ConfigData;

/// <summary>Looks of the weapons.</summary>
public class WeaponSkin : Table<WeaponSkin, int, WeaponSkin.Data>
{
    public class Data : Row
    {
        [Label("皮肤id")] public int Id;
        /// <summary>
        /// The label speaks of a skill, yet the key is a Weapon row; the number is the same,
        /// because a weapon's id is its skill's id.
        /// </summary>
        [Label("技能id"), Key<Weapon>] public int WeaponId;
        [Label("名称"), TextKey] public string? Name;
        [Label("品质")] public EQuality Quality;
        [Label("大图标"), AssetPath] public string? Image;
        [Label("已解锁预制体（界面）"), AssetPath] public string? UnlockPrefab; // on screens
        [Label("图标"), AssetPath] public string? Icon;
        [Label("描述"), TextKey] public string? Desc;
        [Label("解锁货币Id"), Key<MoneyConfig>] public int UnlockMoneyId;
        [Label("解锁数量")] public int UnlockNum;
        [Label("武器预制体（场景）"), AssetPath] public string? WeaponPrefab; // in battles
        [Label("武器预制体位置")] public Float3 WeaponPrefabPos;
        [Label("武器预制体缩放")] public Float3 WeaponPrefabScale;
        [Label("三选一Id"), Key<BattleLearn>] public int[] ChooseId = [];
        [Label("增加的暴击伤害")] public float Crit; // counts for every skin that the player owns
        [Label("描述"), TextKey] public string? StatDesc;
        /// <summary>
        /// Belongs to StatDesc and not to Desc, although both texts carry the same label.
        /// </summary>
        [Label("描述参数")] public string[] StatDescArgs = [];
    }
}
