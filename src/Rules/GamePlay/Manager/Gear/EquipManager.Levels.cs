using ConfigData;

namespace GamePlay.Manager;

// Many levels of parts or pieces at one press.
public sealed partial class EquipManager
{
    /// <summary>What <see cref="QuickLvUp"/> would take.</summary>
    public List<MoneyData> GetQuickLvUpCost() => PlanPartLevels().Cost;

    /// <summary>The levels that <see cref="QuickLvUp"/> would bring, of all parts together.</summary>
    public int CountQuickLvUp() => PlanPartLevels().Steps.Count;

    /// <summary>Raises the lowest part, again and again, as long as the money lasts.</summary>
    public void QuickLvUp()
    {
        List<EEquipPart> steps = PlanPartLevels().Steps;
        if (steps.Count == 0) return;
        foreach (EEquipPart part in steps) PartLvUp(part, false);
        AudioMgr.Instance?.PlaySound("ui_levleFac");
        MessageCenter.Announce(MessageConst.EquipPartNumericalChanged, EEquipPart.All);
    }

    /// <summary>What <see cref="RaisePieces"/> would take.</summary>
    public static List<MoneyData> GetRaiseCost(List<EquipData> pieces) => PlanPieceLevels(pieces).Cost;

    /// <summary>
    /// Raises the lowest of these pieces, again and again, until that one can't be paid or all are at the limits of their tiers. False when none
    /// has risen.
    /// </summary>
    public static bool RaisePieces(List<EquipData> pieces)
    {
        List<EquipData> steps = PlanPieceLevels(pieces).Steps;
        if (steps.Count == 0) return false;
        foreach (EquipData piece in steps) piece.LevelUp(false);
        MessageCenter.Announce(MessageConst.EquipDataChange, steps[^1]);
        return true;
    }

    /// <summary>The parts in the order in which they rise, always the lowest that can be paid, and the price of it all.</summary>
    (List<EEquipPart> Steps, List<MoneyData> Cost) PlanPartLevels()
    {
        Dictionary<EEquipPart, int> reached = PartList.ToDictionary(static part => part, GetPartLv);
        List<EEquipPart> steps = [];
        List<MoneyData> cost = [];
        while (FindNext() is { } level)
        {
            Utils.MergeRewardDatas(cost, CostOf(level));
            reached[level.Part] = level.Lv;
            steps.Add(level.Part);
        }
        return (steps, cost);

        PartLevel.Data? FindNext() => PartList.Select(part => GetPartLevelData(part, reached[part] + 1)).OfType<PartLevel.Data>()
            .Where(next => CanAdd(cost, CostOf(next))).MinBy(static next => next.Lv);
    }

    /// <summary>The pieces in the order in which they rise, and the price of it all.</summary>
    static (List<EquipData> Steps, List<MoneyData> Cost) PlanPieceLevels(List<EquipData> pieces)
    {
        Dictionary<EquipData, EquipData> after = pieces.ToDictionary(static piece => piece, static piece => piece.Clone());
        List<EquipData> steps = [];
        List<MoneyData> cost = [];
        while (pieces.FindAll(piece => !after[piece].CheckMaxLv()).MinBy(piece => after[piece].level) is { } lowest && CanAdd(cost, after[lowest].GetUpCost()))
        {
            Utils.MergeRewardDatas(cost, after[lowest].GetUpCost());
            after[lowest].level++;
            steps.Add(lowest);
        }
        return (steps, cost);
    }

    /// <summary>Does the money last for another price?</summary>
    static bool CanAdd(List<MoneyData> cost, List<MoneyData> price) =>
        price.TrueForAll(more => MoneyManager.Instance.CheckMoney(more.id, more.num + (cost.Find(money => money.id == more.id)?.num ?? 0)));
}
