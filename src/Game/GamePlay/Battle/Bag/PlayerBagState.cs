/*
 * Holds a player character's bag as public fields: counters for unlocked room, the state of single
 * cells, and the items placed. It extends IBagState, which is a class despite its name, since the
 * members here are overrides. The cell maps are both keyed by Int2 positions, so a change to one
 * may concern the other.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>The bag of a player character.</summary>
public sealed class PlayerBagState : IBagState
{
    public bool IsAllUnlock;
    public int MoreUnlockCount;
    public int BagAddMax;
    public int BagMaxCount;
    /// <summary>
    /// The reference is fixed but the contents are not: whoever holds the bag can add and remove
    /// cells.
    /// </summary>
    public readonly Dictionary<Int2, GridState> gridStateDic = [];

    /// <summary>Items by their upper left cell.</summary>
    public readonly OrderedDictionary<Int2, int> placedList = [];
    /// <summary>
    /// Null until assigned from outside the initializer; null! only quiets the compiler.
    /// </summary>
    public UnitState owner = null!;

    /// <summary>
    /// Computed anew on each read, so it follows MoreUnlockCount at once: with 3 there it is
    /// BAG_DEFAULT_COUNT + 3. Neither IsAllUnlock nor BagMaxCount enters the sum, so nothing caps
    /// it here.
    /// </summary>
    public int BagUnlockCount => Constants.BAG_DEFAULT_COUNT + MoreUnlockCount;

    public override void Init(UnitState _owner) => throw new NotImplementedException();
    public override void AddMoney(int moneyId, int count, bool hasNotice) => throw new NotImplementedException();
    public override bool IsEnough(int moneyId, int count) => throw new NotImplementedException();
    public override int GetMoneyCount(int moneyId) => throw new NotImplementedException();
    public override void CostMoney(int moneyId, int count) => throw new NotImplementedException();
    public override int GetCostCount(int moneyId) => throw new NotImplementedException();
    public override void UnlockAllGrid() => throw new NotImplementedException();
    public override bool CheckCanPlace(int width, int height) => throw new NotImplementedException();
    public override void MoneyPlaceFlyToBag(BattleMoney.Data config) => throw new NotImplementedException();
    public override bool CanPlacedPos(int x, int y, int width, int height, bool allowExist) => throw new NotImplementedException();
    /// <summary>
    /// The drop in each pair can be null, so callers must check it before use.
    /// </summary>
    public override List<(MapSearchDrop? drop, Int2 pos)> BagPlace(Int2 pos, int width, int height, int itemId, bool needAdd) => throw new NotImplementedException();
    public override (MapSearchDrop? drop, Int2 pos) BagUnPlace(Int2 pos, bool noDrop) => throw new NotImplementedException();
    public override void SetPlacedMoneyId(Int2 pos, int moneyId) => throw new NotImplementedException();
    public override void BagRemove(int moneyId) => throw new NotImplementedException();
    public override void ExitBattle() => throw new NotImplementedException();
    public bool IsSafe(Int2 pos) => throw new NotImplementedException();
    public bool CheckMoneySafe(int moneyId) => throw new NotImplementedException();

    /// <summary>What falls out of the bag when its owner dies in a match.</summary>
    public List<int> GetUnSafeMoneyIds() => throw new NotImplementedException();
    public static BattleLearn.Data RobotSelectCard(List<BattleLearn.Data> list) => throw new NotImplementedException();
}
