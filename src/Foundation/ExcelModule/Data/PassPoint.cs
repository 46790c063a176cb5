namespace ConfigData;

/// <summary>The rewards along a pass.</summary>
public class PassPoint : Table<PassPoint, (int Type, int Id), PassPoint.Data>
{
    public class Data : Row
    {
        [Label("通行证类型"), Key<Pass>] public int Type;
        [Label("id")] public int Id;
        [Label("顺序")] public int Sort;
        [Label("点数")] public int Point; // level at which it can be claimed
        [Label("奖励id"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
    }
}
