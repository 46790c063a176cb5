namespace ConfigData;

/// <summary>Levels of a piece of equipment.</summary>
public class EquipUpgrade : Table<EquipUpgrade, int, EquipUpgrade.Data>
{
    public class Data : Row
    {
        [Label("等级")] public int Level;
        [Label("消耗货币ID"), Key<MoneyConfig>] public int MoneyId; // price of the next level
        [Label("消耗货币数量")] public int MoneyNum;
        [Label("消耗货币2ID"), Key<MoneyConfig>] public int MoneyId2;
        [Label("消耗货币2数量")] public int MoneyNum2;
        [Label("增加攻击")] public int Atk;
    }
}
