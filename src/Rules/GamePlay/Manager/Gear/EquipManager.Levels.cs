namespace GamePlay.Manager;

// Many levels of pieces at one press.
public sealed partial class EquipManager
{
    /// <summary>What <see cref="RaisePieces"/> would take.</summary>
    public static List<MoneyData> GetRaiseCost(List<EquipData> pieces) => PlanLevels(pieces).Cost;

    /// <summary>Raises the lowest of these pieces, again and again, until that one can't be paid or all are at the limits of their tiers. False when none has risen.</summary>
    public static bool RaisePieces(List<EquipData> pieces)
    {
        List<EquipData> steps = PlanLevels(pieces).Steps;
        if (steps.Count == 0) return false;
        foreach (EquipData piece in steps) piece.LevelUp(false);
        MessageCenter.Announce(MessageConst.EquipDataChange, steps[^1]);
        return true;
    }

    /// <summary>The pieces in the order in which they rise, and the price of it all.</summary>
    static (List<EquipData> Steps, List<MoneyData> Cost) PlanLevels(List<EquipData> pieces)
    {
        Dictionary<EquipData, EquipData> after = pieces.ToDictionary(static piece => piece, static piece => piece.Clone());
        List<EquipData> steps = [];
        List<MoneyData> cost = [];
        while (pieces.FindAll(piece => !after[piece].CheckMaxLv()).MinBy(piece => after[piece].level) is { } lowest)
        {
            CommonRewardData sum = new() { moneyList = after[lowest].GetUpCost() };
            sum.Merge(new() { moneyList = cost });
            if (!MoneyManager.Instance.CheckMoney(sum.moneyList)) break;
            cost = sum.moneyList;
            after[lowest].level++;
            steps.Add(lowest);
        }
        return (steps, cost);
    }
}
