namespace ConfigData;

/// <summary>Levels of the slots.</summary>
public class PartLevel : Table<PartLevel, int, PartLevel.Data>
{
    public class Data : Row
    {
        [Label("唯一id")] public int Id;
        [Label("部位"), Key<Part>] public EEquipPart Part;
        [Label("等级")] public int Lv;
        [Label("货币ID"), Key<MoneyConfig>] public int[] CostIds = [];
        [Label("货币数量")] public int[] CostNums = []; // price of reaching this level
        [Label("攻击力增加")] public int Atk; // at this level, not on top of the one before
    }
}
