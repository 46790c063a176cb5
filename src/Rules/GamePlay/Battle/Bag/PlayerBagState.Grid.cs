/*
 * Keeps the layout of the player's bag: which cell is open, which item covers it, and what is laid
 * down or pushed out. Cells and placed items are two views of one state, so BagPlace and Clear
 * change both together, while the counts of items go separately through AddMoney and CostMoney.
 * LayGrid has to fill the grid before anything is laid down. A pick-up searches with FindPlace and
 * then lays with BagPlace, which first empties the covered cells through BagUnPlace.
 */
using ConfigData;

namespace GamePlay.Battle;

// The grid. Its columns count from the left, its rows from the top.
public sealed partial class PlayerBagState
{
    /// <summary>
    /// Holds locked cells too; whether one is open follows from its index and BagUnlockCount.
    /// </summary>
    public readonly Dictionary<Int2, GridState> gridStateDic = [];

    /// <summary>Items by their upper left cell.</summary>
    public readonly OrderedDictionary<Int2, int> placedList = [];

    /// <summary>The whole grid was unlocked in this battle.</summary>
    public bool IsAllUnlock;

    /// <summary>Cells that are open beyond the usual ones.</summary>
    public int MoreUnlockCount;

    /// <summary>The most cells that can be open beyond the usual ones.</summary>
    public int BagAddMax;

    /// <summary>The most cells that can be open.</summary>
    public int BagMaxCount;

    public int BagUnlockCount => Constants.BAG_DEFAULT_COUNT + MoreUnlockCount;

    /// <summary>Opens every cell, and one more for all battles to come.</summary>
    public override void UnlockAllGrid()
    {
        OpenAllCells();
        // The limit holds back only the lasting cell: this battle's grid opens and the message
        // goes out in any case.
        if (AccountManager.Instance.BattleBagMoreUnlock < Constants.BAG_ADD_MAX)
        {
            AccountManager.Instance.BattleBagMoreUnlock++;
            AccountManager.Instance.Save();
        }
        MessageCenter.Broadcast(MessageConst.UnlockBag, MessageCenter.NoArgs);
    }

    public override bool CheckCanPlace(int width, int height) => FindPlace(width, height, out _);

    /// <summary>
    /// The item has been counted before, so without a free place it stays counted but lies nowhere.
    /// </summary>
    public override void MoneyPlaceFlyToBag(BattleMoney.Data config)
    {
        if (FindPlace(config.Width, config.Height, out Int2 pos)) BagPlace(pos, config.Width, config.Height, config.ID, true);
    }

    /// <summary>
    /// A size below 1 counts as 1. With allowExist occupied cells pass, but locked cells and those
    /// beyond the edge still fail.
    /// </summary>
    public override bool CanPlacedPos(int x, int y, int width, int height, bool allowExist)
    {
        for (int i = x; i < x + Math.Max(width, 1); i++)
            for (int j = y; j < y + Math.Max(height, 1); j++)
                if (!gridStateDic.TryGetValue(new(i, j), out GridState? cell) || (!cell.IsEmpty && !allowExist) || cell.index >= BagUnlockCount) return false;
        return true;
    }

    /// <summary>
    /// All covered cells must exist in the grid, so callers check with CanPlacedPos first; open or
    /// locked isn't checked here.
    /// </summary>
    public override List<(MapSearchDrop? drop, Int2 pos)> BagPlace(Int2 pos, int width, int height, int itemId, bool needAdd)
    {
        List<(MapSearchDrop?, Int2)> pushedOut = [];
        List<Int2> cells = [];
        for (int i = pos.x; i < pos.x + Math.Max(width, 1); i++)
            for (int j = pos.y; j < pos.y + Math.Max(height, 1); j++) cells.Add(new(i, j));
        // This comes before any cell is written, since clearing an old item later would free cells
        // of the new one. A 2x2 item laid over a 2x1 one pushes it out once: the first cell clears
        // both, and the second is then found empty.
        foreach (Int2 place in cells)
            if (BagUnPlace(place, false) is { drop: not null } item) pushedOut.Add(item);

        placedList[pos] = itemId;
        foreach (Int2 place in cells)
        {
            GridState cell = gridStateDic[place];
            cell.IsEmpty = false;
            cell.IsMain = place.Equals(pos);
            cell.MainPos = pos;
            if (!cell.IsMain) gridStateDic[pos].ChildPosList.Add(place);
        }
        if (!needAdd) AddMoney(itemId, 1, false);
        return pushedOut;
    }

    /// <summary>
    /// Any cell of the item will do. With noDrop the count stays as it is and the result is
    /// default, just as for an empty cell.
    /// </summary>
    public override (MapSearchDrop? drop, Int2 pos) BagUnPlace(Int2 pos, bool noDrop)
    {
        if (!gridStateDic.TryGetValue(pos, out GridState? cell))
        {
            DLog.LogError($"移除背包中道具失败 无法找到位置[{pos}]");
            return default;
        }
        if (cell.IsEmpty) return default;
        Int2 main = cell.IsMain ? pos : cell.MainPos;
        int itemId = Clear(main);
        if (noDrop) return default;
        PlayerCharState player = BattleManager.Instance.units.GetPlayerChar()!;
        Vector2 place = player.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        MapSearchDrop drop = MapObj.CreateDrop(itemId, 1, place, player, MapSearchDrop.EAnimType.JustDown)[0];
        CostMoney(itemId, 1);
        return (drop, main);
    }

    /// <summary>
    /// Changes only the number; the covered cells stay, so pos should be the upper left cell of a
    /// placed item.
    /// </summary>
    public override void SetPlacedMoneyId(Int2 pos, int moneyId) => placedList[pos] = moneyId;

    public override void BagRemove(int moneyId)
    {
        foreach ((Int2 pos, int id) in placedList)
        {
            if (id != moneyId) continue;
            Clear(pos);
            CostMoney(moneyId, 1);
            // Clear has changed the list being walked through, so the loop must not go on. Only
            // one item goes, even if several are alike.
            return;
        }
    }

    public bool IsSafe(Int2 pos) => gridStateDic[pos].IsSafe;

    /// <summary>Whether an item lies in the safe corner with all its cells.</summary>
    bool CheckMoneySafe(Int2 main) => IsSafe(main) && gridStateDic[main].ChildPosList.TrueForAll(IsSafe);

    void LayGrid()
    {
        int height = BattleData.BAG_HEIGHT;
        BagMaxCount = Constants.BAG_WIDTH * height;
        // The first cell of the second row gets BAG_WIDTH, one more than the last of the first
        // row.
        for (int x = 0; x < Constants.BAG_WIDTH; x++)
            for (int y = 0; y < height; y++) gridStateDic[new(x, y)] = new() { index = x + y * Constants.BAG_WIDTH };
    }

    void OpenAllCells()
    {
        IsAllUnlock = true;
        // Makes BagUnlockCount equal BagMaxCount, one above the highest index.
        MoreUnlockCount = BagMaxCount - Constants.BAG_DEFAULT_COUNT;
    }

    /// <summary>The first place where an item fits, row by row.</summary>
    bool FindPlace(int width, int height, out Int2 pos)
    {
        for (int y = 0; y < BattleData.BAG_HEIGHT; y++)
        {
            for (int x = 0; x < Constants.BAG_WIDTH; x++)
            {
                if (!CanPlacedPos(x, y, width, height, false)) continue;
                pos = new(x, y);
                return true;
            }
        }
        // This is also a real cell, so only the returned bool tells success.
        pos = default;
        return false;
    }

    /// <summary>Frees the cells of an item and returns it.</summary>
    int Clear(Int2 main)
    {
        // Needs the upper left cell, which alone knows the others. MainPos keeps its old value and
        // means something only while a cell is occupied.
        GridState cell = gridStateDic[main];
        foreach (Int2 child in cell.ChildPosList) gridStateDic[child].IsEmpty = true;
        cell.ChildPosList.Clear();
        cell.IsEmpty = true;
        cell.IsMain = false;
        placedList.Remove(main, out int itemId);
        return itemId;
    }
}
