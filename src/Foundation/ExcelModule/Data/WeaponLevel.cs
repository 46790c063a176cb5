namespace ConfigData;

/// <summary>Levels of the weapons.</summary>
public class WeaponLevel : Table<WeaponLevel, (int WeaponId, int Level), WeaponLevel.Data>
{
    public class Data : Row
    {
        [Label("武器ID"), Key<Weapon>] public int WeaponId;
        [Label("等级")] public int Level;
        [Label("描述"), TextKey] public string? Desc;
        [Label("描述参数")] public string[] DescArgs = [];
        [Label("升级碎片消耗1"), Key<MoneyConfig>] public Int2 Cost1; // pieces for the next level
        [Label("升级货币消耗"), Key<MoneyConfig>] public Int2 Cost2; // and money
        [Label("解锁展示三选一"), Key<BattleLearn>] public int[] UnlockLearn1 = []; // cards that it unlocks
        [Label("额外卡牌"), Key<BattleLearn>] public int[] UnlockLearn2 = []; // further cards to show
        [Label("关联卡片"), Key<BattleLearn>] public int[] UnlockLearn3 = []; // related cards to show
        [Label("伤害系数")] public float AtkDelta;
    }
}
