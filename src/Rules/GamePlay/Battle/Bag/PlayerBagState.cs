using ConfigData;

namespace GamePlay.Battle;

/// <summary>The bag of a player character. What takes room lies in its grid, see the other half.</summary>
public sealed partial class PlayerBagState : IBagState
{
    /// <summary>The player has a choice of cards: whether they bring new weapons, and the thing that he found.</summary>
    public static event Action<bool, int>? CardsOffered;

    readonly object[] silverArgs = new object[1];

    public UnitState owner = null!;

    public override void Init(UnitState _owner)
    {
        owner = _owner;
        // The rows that the player has bought with the supreme card are open from the start.
        int more = (BattleData.BAG_HEIGHT - Constants.BASE_BAG_HEIGHT) * Constants.BAG_WIDTH;
        MoreUnlockCount = AccountManager.Instance.BattleBagMoreUnlock + more;
        BagAddMax = Constants.BAG_ADD_MAX + more;
        LayGrid();
        if (BattleManager.Instance.battleType == EBattleType.PVE) return;
        OpenAllCells();
        Int2 safe = owner.camp == (int)Camp.Player ? Constants.BAG_SAFE_AREA : Constants.ROBOT_BAG_SAFE_AREA;
        foreach ((Int2 pos, GridState cell) in gridStateDic) cell.IsSafe = pos.x < safe.x && pos.y < safe.y;
    }

    public override void AddMoney(int moneyId, int count, bool hasNotice)
    {
        moneyDic[moneyId] = GetMoneyCount(moneyId) + count;
        BattleMoney.Data row = BattleMoney.Get(moneyId)!;
        if (owner.isMainPlayer) OnPlayerGot(row, hasNotice);
        else if (row.Type == EBattleMoneyType.Skill) LearnAtOnce(moneyId);
    }

    public override bool IsEnough(int moneyId, int count) => moneyDic.TryGetValue(moneyId, out int held) && held >= count;

    public override int GetMoneyCount(int moneyId) => moneyDic.GetValueOrDefault(moneyId);

    public override void CostMoney(int moneyId, int count)
    {
        if (moneyDic.TryGetValue(moneyId, out int held)) moneyDic[moneyId] = held - count;
        costDic[moneyId] = GetCostCount(moneyId) + count;
        if (moneyId == (int)EBattleMoneyId.Silver && owner.isMainPlayer) TellSilver();
    }

    public override int GetCostCount(int moneyId) => costDic.GetValueOrDefault(moneyId);

    public override void ExitBattle()
    {
        IsAllUnlock = false;
        moneyDic.Clear();
        costDic.Clear();
        gridStateDic.Clear();
        placedList.Clear();
    }

    /// <summary>What falls out of the bag when its owner dies in a match: some of his cards, and all that doesn't lie safe.</summary>
    public List<int> GetUnSafeMoneyIds()
    {
        List<int> lost = [];
        foreach ((int id, int count) in moneyDic)
        {
            float ratio = (EBattleMoneyId)id switch
            {
                EBattleMoneyId.SkillLearn => Constants.PVP_DIE_LEARN_CARD_RATIO,
                EBattleMoneyId.SkillUpgrade2 or EBattleMoneyId.SkillUpgrade3 or EBattleMoneyId.SkillUpgrade4 => Constants.PVP_DIE_UPGRADE_CARD_RATIO,
                _ => -1,
            };
            if (ratio < 0 || count < 1) continue;
            // One chance for every two cards.
            for (int rolls = Math.Max(1, (int)MathF.Round(count / 2f)); rolls > 0; rolls--)
                if (CommonUtils.CheckRatio(ratio)) lost.Add(id);
        }
        foreach ((Int2 pos, int id) in placedList)
            if (!CheckMoneySafe(pos)) lost.Add(id);
        return lost;
    }

    /// <summary>Takes out of the bag what its owner loses when he dies in a match: after a revive he no longer has it.</summary>
    public List<int> LoseUnSafe()
    {
        List<int> lost = GetUnSafeMoneyIds();
        foreach (int id in lost)
            if (BattleMoney.Get(id)!.Type == EBattleMoneyType.Skill) CostMoney(id, 1);
        foreach (Int2 pos in placedList.Keys.Where(pos => !CheckMoneySafe(pos)).ToArray()) CostMoney(Clear(pos), 1);
        return lost;
    }

    /// <summary>Chooses a card for an opponent: one of the best.</summary>
    public static BattleLearn.Data RobotSelectCard(List<BattleLearn.Data> list)
    {
        EQuality best = list.Max(static card => card.Quality);
        List<BattleLearn.Data> cards = list.FindAll(card => card.Quality == best);
        return cards[Dice.Play.Int(0, cards.Count)];
    }

    void OnPlayerGot(BattleMoney.Data row, bool hasNotice)
    {
        switch (row.Type)
        {
            case EBattleMoneyType.Learn:
                OfferAdvert(InterstitialType.FirstPickUpLearn);
                owner.unitLearn.Learn(row.LearnId, false);
                break;
            case EBattleMoneyType.Skill:
                OfferAdvert(InterstitialType.FirstPickUpLearn);
                CardsOffered?.Invoke(BattleLearnWeight.Get(row.ID)!.IsLearn, row.ID);
                break;
            case var _ when row.ID == (int)EBattleMoneyId.Battery:
                MessageCenter.Broadcast(MessageConst.RefreshBattleBattery, MessageCenter.NoArgs);
                break;
            case var _ when row.ID == (int)EBattleMoneyId.Silver:
                TellSilver();
                break;
        }
        if (row.FlyTo != EBattleMoneyFlyTo.Bag) return;
        OfferAdvert(InterstitialType.FirstPickUpToBag);
        if (hasNotice) MessageCenter.Broadcast(MessageConst.BattleBagAddItem, [row]);
    }

    /// <summary>Learns a card at once for an opponent, who has no screen to choose on.</summary>
    void LearnAtOnce(int moneyId)
    {
        BattleLearnWeight.Data weights = BattleLearnWeight.Get(moneyId)!;
        List<BattleLearn.Data> offer = weights.IsLearn
            ? owner.unitLearn.GetLearnChoose(Constants.LEARN_SHOW_COUNT, true, null, [])
            : owner.unitLearn.GetLearnChoose(Constants.LEARN_SHOW_COUNT, false, weights, null);
        if (!weights.IsLearn && !CommonUtils.CheckRatio(owner.unitNumerical.RobotProperty!.LearnUpgradeCardRatio)) return;
        if (offer.Count > 0) owner.unitLearn.Learn(RobotSelectCard(offer).ID, false);
    }

    void TellSilver()
    {
        silverArgs[0] = GetMoneyCount(EBattleMoneyId.Silver);
        MessageCenter.Broadcast(MessageConst.RefreshBattleSilver, silverArgs);
    }

    static void OfferAdvert(InterstitialType type) => SDKManager.TriggerInterstitial(type, static _ => { });
}
