namespace ConfigData;

/// <summary>Everything that lies around in a battle or fits into the bag.</summary>
public class BattleMoney : Table<BattleMoney, int, BattleMoney.Data>
{
    public class Data : Row
    {
        [Label("货币ID")] public int ID;
        [Label("品质")] public EQuality Quality;
        [Label("特效样式")] public int EffectStyle;
        [Label("隐藏特效")] public bool HideEffect;
        [Label("名称"), TextKey] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        [Label("拼接在后面的描述"), TextKey] public string? Desc2; // follows the description
        [Label("图标"), AssetPath] public string? Icon;
        [Label("类型")] public EBattleMoneyType Type;
        [Label("战斗货币飞向")] public EBattleMoneyFlyTo FlyTo;
        [Label("宽")] public int Width; // cells of the bag
        [Label("高")] public int Height; // cells of the bag
        [Label("旋转")] public float Rotate;
        [Label("缩放")] public float Scale;
        [Label("UI缩放")] public float UIScale;
        [Label("出售所得货币ID"), Key<MoneyConfig>] public int ExchangeID; // what it turns into after the battle
        [Label("货币数量")] public int ExchangeNum;
        [Label("兑换排序")] public int ExchangeSort;
        [Label("恢复Hp百分比")] public float Recovery; // share of the hero's hit points
        [Label("三选一"), Key<BattleLearn>] public int LearnId; // card that it teaches at once
        [Label("在Debug中显示")] public bool ShowDebug; // can be picked in the developer panel
    }
}
