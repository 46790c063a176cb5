namespace ConfigData;

/// <summary>Levels of the pets.</summary>
public class PetLevel : Table<PetLevel, int, PetLevel.Data>
{
    public class Data : Row
    {
        [Label("等级")] public int Lv;
        [Label("宠物攻击力")] public float Atk;
        [Label("解锁消耗货币"), Key<MoneyConfig>] public Int2[] UpgradeMoney = []; // price of the next level: money, amount
    }
}
