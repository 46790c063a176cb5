using ConfigData;

namespace GamePlay.Battle;

/// <summary>What a unit carries in a battle: counts of items, and loot that takes room.</summary>
public abstract class IBagState
{
    /// <summary>Items held.</summary>
    public readonly Dictionary<int, int> moneyDic = [];

    /// <summary>Items spent or lost.</summary>
    public readonly Dictionary<int, int> costDic = [];

    public abstract void Init(UnitState _owner);
    public abstract void AddMoney(int moneyId, int count, bool hasNotice);
    public abstract bool IsEnough(int moneyId, int count);
    public int GetMoneyCount(EBattleMoneyId moneyId) => GetMoneyCount((int)moneyId);
    public abstract int GetMoneyCount(int moneyId);
    public void CostMoney(EBattleMoneyId moneyId, int count) => CostMoney((int)moneyId, count);
    public abstract void CostMoney(int moneyId, int count);
    public int GetCostCount(EBattleMoneyId moneyId) => GetCostCount((int)moneyId);
    public abstract int GetCostCount(int moneyId);
    public abstract void UnlockAllGrid();
    public abstract bool CheckCanPlace(int width, int height);

    /// <summary>Lays an item that was picked up into the first place where it fits.</summary>
    public abstract void MoneyPlaceFlyToBag(BattleMoney.Data config);
    public abstract bool CanPlacedPos(int x, int y, int width, int height, bool allowExist);

    /// <summary>Lays an item down and returns what it pushed out.</summary>
    /// <param name="pos">Its upper left cell.</param>
    /// <param name="width">Columns that it covers.</param>
    /// <param name="height">Rows that it covers.</param>
    /// <param name="itemId">The item.</param>
    /// <param name="needAdd">True when the item has already been counted, and is only laid down.</param>
    public abstract List<(MapSearchDrop? drop, Int2 pos)> BagPlace(Int2 pos, int width, int height, int itemId, bool needAdd);

    /// <summary>Takes out the item on a cell; it falls to the ground unless <paramref name="noDrop"/>.</summary>
    public abstract (MapSearchDrop? drop, Int2 pos) BagUnPlace(Int2 pos, bool noDrop);
    public abstract void SetPlacedMoneyId(Int2 pos, int moneyId);
    public abstract void BagRemove(int moneyId);
    public abstract void ExitBattle();
}
