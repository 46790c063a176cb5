namespace ConfigData;

/// <summary>The hero's suits.</summary>
public class SkinSuit : Table<SkinSuit, int, SkinSuit.Data>
{
    public class Data : Row
    {
        [Label("皮肤id")] public int Id;
        [Label("皮肤名称"), TextKey] public string? Name;
        [Label("装备界面显示的动画")] public string? EquipAnim;
        [Label("初始武器ID"), Key<BattleLearn>] public int InitBattleLearnId; // the weapon he starts with
        [Label("皮肤技能（3选1ID）"), Key<BattleLearn>] public int[] BattleLearnIds = []; // one more for each star
        [Label("解锁方式")] public int UnlockType; // 0 owned, 1 player level, 2 bought, 3 videos watched, 4 days played
        [Label("解锁参数")] public int UnlockParam;
        [Label("解锁货币"), Key<MoneyConfig>] public Int2 UnlockMoney; // money, amount
        [Label("皮肤前层特效"), AssetPath] public string? ForwardEff;
        [Label("骨骼数据"), AssetPath] public string? SkeletonData;
        [Label("品阶")] public EQuality Quality;
        [Label("图标"), AssetPath] public string? Icon;
        [Label("武器"), Key<SkinSlot>] public int Rifle; // shots start from its points
        [Label("关联皮肤点"), Key<SkinSlot>] public int[] SkinSlotIds = [];
        [Label("默认头关联皮肤点"), Key<SkinSlot>] public int[] HeadSlotIds = [];
        [Label("万圣节关联皮肤点"), Key<SkinSlot>] public int[] HalloweenSlotIds = []; // in place of the head, when the player wants it
    }
}
