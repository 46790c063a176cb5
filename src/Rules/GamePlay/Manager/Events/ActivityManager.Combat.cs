using ConfigData;

namespace GamePlay.Manager;

// Combat supplies: whoever gives up battles may buy packs out of boxes. Each box is open for a while, and none beyond its day.
public sealed partial class ActivityManager
{
    /// <summary>Battles given up today, from the one on that opened the last box.</summary>
    public int TodayFailCount => GetData().todayFailCount;

    /// <summary>A pack of the box can be bought now. Both boxes come with the feature of the second one.</summary>
    public bool IsCombatSupplyBoxOpen(EFunction func) =>
        ABConfig.combatSupplyBoxABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.CombatSupplyBoxB)
            && Utils.GetTime() < GetCombatSupplyBoxEndTime(func)
        && CombatSupplyBox.Exist(func) && CombatSupplyBox.Get(func)!.Rewards.Any(id => GetCombatSupplyBoxBuyCount(id) == 0);

    /// <summary>In Unix seconds; 0 when the box isn't offered today.</summary>
    public long GetCombatSupplyBoxEndTime(EFunction func) => GetData().combatSupplyEndTime.GetValueOrDefault(func);

    /// <summary>How often a pack was bought today.</summary>
    public int GetCombatSupplyBoxBuyCount(int rid) => GetData().combatSupplyData.GetValueOrDefault(rid);

    /// <summary>The lobby has shown an offer by itself since the last battle that was given up.</summary>
    public bool CheckCombatSupplyAutoOpen(EFunction func) => GetData().combatSupplyAutoOpen.ContainsKey(func);

    public void SetCombatSupplyAutoOpen(EFunction func)
    {
        GetData().combatSupplyAutoOpen[func] = GetData().combatSupplyAutoOpen.GetValueOrDefault(func) + 1;
        Save();
    }

    /// <summary>What the player has chosen for a pack, one thing of each of its pools; empty before he has.</summary>
    public List<int> GetCombatSupplyBoxCustomData(int id) => GetData().combatSupplyCustomData.GetValueOrDefault(id, []);

    public void SetCombatSupplyCustomData(int id, List<int> indexs)
    {
        GetData().combatSupplyCustomData[id] = indexs;
        Save();
        MessageCenter.Announce(MessageConst.CombatSupplyBoxGroupChanged);
    }

    public bool ActivityGiftSelected(int id) => GiftPools.IsComplete(GiftPools.Of(CombatSupplyBoxReward.Get(id)!), GetCombatSupplyBoxCustomData(id));

    /// <summary>Gives a pack that was paid. True when the product is none.</summary>
    public bool OnCombatSupplyBox(string productId, bool isRestore)
    {
        CombatSupplyBoxReward.Data? pack = CombatSupplyBoxReward.Keys.Select(CombatSupplyBoxReward.Get).FirstOrDefault(row => row!.ProductId == productId);
        if (pack == null) return true;
        GetData().combatSupplyData[pack.Id] = GetCombatSupplyBoxBuyCount(pack.Id) + 1;
        Save();
        CommonRewardData reward = MoneyManager.ExchangeRewards([.. pack.Rewards, .. GiftPools.Choose(GiftPools.Of(pack), GetCombatSupplyBoxCustomData(pack.Id))]);
        MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.noads_open_reward);
        MessageCenter.Announce(MessageConst.CombatSupplyBoxGroupChanged);
        return false;
    }

    /// <summary>All of it is for one day. What he has chosen waits for a payment that is confirmed later, and goes with the next offer.</summary>
    public void ForgetCombatSupplies()
    {
        ServerActivityData data = GetData();
        data.todayFailCount = 0;
        data.combatSupplyEndTime.Clear();
        data.combatSupplyData.Clear();
        data.combatSupplyAutoOpen.Clear();
        Save();
        MessageCenter.Announce(MessageConst.CombatSupplyChanged);
    }

    void OnBattleGiveUp(object[] args)
    {
        GetData().todayFailCount++;
        GetData().combatSupplyAutoOpen.Clear();
        Save();
        FunctionUnlockMgr features = FunctionUnlockMgr.Instance;
        if (!ABConfig.combatSupplyBoxABConfig.Open || !features.IsUnlock(EFunction.CombatSupplyBoxA) && !features.IsUnlock(EFunction.CombatSupplyBoxB)) return;
        foreach (EFunction func in CombatSupplyBox.Keys)
        {
            CombatSupplyBox.Data box = CombatSupplyBox.Get(func)!;
            // One box is for players who have ever paid, the other for all others.
            bool isForPlayer = box.AnyIAP == RewardVideoManager.Instance.AnyIAP;
            if (GetCombatSupplyBoxEndTime(func) != 0 || !isForPlayer || TodayFailCount < box.FailCountOpen) continue;
            // This battle counts for the next box, too.
            GetData().todayFailCount = 1;
            // It goes with the day, however late it came.
            GetData().combatSupplyEndTime[func] = Math.Min(Utils.GetTime() + box.Duration * 60, Utils.ToSeconds(Utils.GetTimeNow().Date.AddDays(1)));
            foreach (int pack in box.Rewards) GetData().combatSupplyCustomData.Remove(pack);
            MessageCenter.Announce(MessageConst.CombatSupplyChanged);
        }
    }
}
