namespace ConfigData;

/// <summary>Presents for many draws in the pet lottery.</summary>
public class PetLotteryPoint : Table<PetLotteryPoint, int, PetLotteryPoint.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("累计抽奖次数")] public int Point; // draws
        [Label("奖励货币"), Key<MoneyConfig>] public Int2[] Money = []; // money, amount
    }
}
