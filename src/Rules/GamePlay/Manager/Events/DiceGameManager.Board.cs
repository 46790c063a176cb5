using ConfigData;

namespace GamePlay.Manager;

// A roll and its landing. What a roll has cost is never lost: a game that ends before the piece arrives pays at its next start.
public sealed partial class DiceGameManager
{
    /// <summary>Cells around the board. The rest are the ship's way across.</summary>
    public const int OUT_COUNT = 28;

    const int DieFaces = 6, ShipCell = 1;

    /// <summary>The sum of two cells of the ring that are opposite across its height.</summary>
    const int AcrossHeight = 22;

    /// <summary>The sum of two cells that are opposite across its width.</summary>
    const int AcrossWidth = 36;

    /// <summary>The last cells of the ring's first three sides: below, left, above.</summary>
    static readonly int[] SideEnds = [7, 15, 21];

    /// <summary>What the landing of a roll that is under way is multiplied by; 0 between rolls.</summary>
    public int OwedRatio => GetData().owedRatio;

    /// <summary>The side of the ring on which a cell lies: 0 below, 1 left, 2 above, 3 right.</summary>
    public static int GetSide(int cell) => SideEnds.Count(end => cell > end);

    /// <summary>Pays the dice and throws one: the piece belongs where it will arrive from now on. 0 when there are too few.</summary>
    public int Roll(int ratio)
    {
        int steps = Dice.Play.Int(1, DieFaces + 1);
        int target = BoardIndex + steps;
        return MoneyManager.Pay([new(MoneyType.Dice, ratio)], ItemTransactionPlacement.dice_activity, Move) ? steps : 0;

        void Move()
        {
            GetData().owedRatio = ratio;
            BoardIndex = target > OUT_COUNT ? target - OUT_COUNT : target;
        }
    }

    /// <summary>Pays for the cell that the piece has reached, or for all that the ship crosses, and takes the piece to its end.</summary>
    public CommonRewardData Land()
    {
        int ratio = GetData().owedRatio;
        CommonRewardData reward = new();
        if (ratio == 0 || !DiceBoard.Exist(BoardIndex)) return reward;
        DiceBoard.Data cell = DiceBoard.Get(BoardIndex)!;
        List<DiceBoard.Data> visited = cell.Type == ShipCell ? GetShipWay() : [cell];
        foreach (DiceBoard.Data one in visited)
            if (one.Reward.x > 0) reward.Merge(MoneyManager.ExchangeRewards(one.Reward.x, GetMoneyNum(one) * ratio));
        GetData().owedRatio = 0;
        BoardIndex = visited[^1].ID;
        MoneyManager.Instance.Give(reward, ItemTransactionPlacement.dice_activity);
        return reward;
    }

    /// <summary>Gold grows with the player's chapter.</summary>
    public static int GetMoneyNum(DiceBoard.Data cell) =>
        cell.Reward.x == (int)MoneyType.Gold ? (int)(cell.GoldNum * ChapterManager.Instance.GetRewardGoldNum()) : cell.Reward.y;

    /// <summary>The ring's first cell with a ship; null on a board without.</summary>
    public static DiceBoard.Data? GetShipStart() => Array.Find(GetDiceBoardData(), static cell => cell.Type == ShipCell && cell.ID <= OUT_COUNT);

    /// <summary>The cells that the ship visits: those inside the ring, then the one opposite its start.</summary>
    public static List<DiceBoard.Data> GetShipWay()
    {
        int start = GetShipStart()!.ID;
        bool isUpright = GetSide(start) % 2 == 0;
        return [.. GetDiceBoardData().Skip(OUT_COUNT).Take(isUpright ? 7 : 5), DiceBoard.Get((isUpright ? AcrossHeight : AcrossWidth) - start)!];
    }
}
