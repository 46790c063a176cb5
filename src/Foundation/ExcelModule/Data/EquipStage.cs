namespace ConfigData;

/// <summary>Stages of a piece of equipment, each with room for more levels.</summary>
public class EquipStage : Table<EquipStage, int, EquipStage.Data>
{
    public class Data : Row
    {
        [Label("阶级")] public int Id;
        [Label("限时强化等级")] public int MaxLevel;
        [Label("升级所需货币ID"), Key<MoneyConfig>] public int MoneyId; // price of the next stage
        [Label("消耗货币数量")] public int MoneyNum;
        [Label("增加攻击")] public int Atk;
    }
}
