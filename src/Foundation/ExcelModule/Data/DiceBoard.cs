namespace ConfigData;

/// <summary>Cells of the dice game: 28 around, the rest is the shortcut.</summary>
public class DiceBoard : Table<DiceBoard, int, DiceBoard.Data>
{
    public class Data : Row
    {
        [Label("编号")] public int ID;
        [Label("类型")] public int Type; // 1 where the shortcut begins
        [Label("奖励"), Key<MoneyConfig>] public Int2 Reward; // money, amount
        [Label("奖励金币数量")] public float GoldNum; // multiple of the board's gold
    }
}
