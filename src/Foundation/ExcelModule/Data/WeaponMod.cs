/*
 * Links a weapon part to the chapters it belongs to, its BattleLearn card and its BattleMoney
 * item.
 */
namespace ConfigData;

/// <summary>Parts that change a weapon for good.</summary>
public class WeaponMod : Table<WeaponMod, int, WeaponMod.Data>
{
    public class Data : Row
    {
        [Label("配件ID")] public int ID;
        [Label("名称"), TextKey] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        [Label("关联章节"), Key<Chapter1>] public int[] ChapterIds = [];
        /// <summary>
        /// Goes with ChapterIds by position, so adding a chapter there needs a chance here.
        /// </summary>
        [Label("掉落概率")] public float[] Drop = []; // chances, chapter by chapter
        [Label("关联3选1属性ID"), Key<BattleLearn>] public int LearnId;
        [Label("关联货币ID"), Key<BattleMoney>] public int MoneyId;
    }
}
