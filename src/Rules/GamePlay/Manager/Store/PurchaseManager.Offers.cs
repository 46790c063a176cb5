using ConfigData;

namespace GamePlay.Manager;

// Passes, packs that are claimed on three days, and what is cheaper the first time.
public sealed partial class PurchaseManager
{
    /// <summary>The number of days for each of which a gift has a reward.</summary>
    const int GiftDays = 3;

    /// <summary>The player has seen the gifts since the program started: the lobby needn't remind him of them.</summary>
    public static bool OpenedGift3D { get; set; }

    public List<int> PassOpened => GetData().passOpened;
    public List<int> MoneyPackIds => GetData().moneyPackIds;
    public List<int> FirstChargeIds => GetData().firstChargeIds;

    /// <summary>Bought gifts and how many of their days were claimed.</summary>
    public Dictionary<int, int> Gift3D => GetData().gift3D;

    /// <summary>How many days of each bought gift have come.</summary>
    public Dictionary<int, int> Gift3DStatus => GetData().gift3DStatus;

    /// <summary>The pass is free or bought.</summary>
    public bool CheckPassOpen(int passId) => PassOpened.Contains(passId) || Pass.Exist(passId) && string.IsNullOrEmpty(Pass.Get(passId)!.ProductId);

    /// <summary>False when it was open already.</summary>
    public bool OpenPass(int passId)
    {
        if (CheckPassOpen(passId)) return false;
        PassOpened.Add(passId);
        Save();
        MessageCenter.Announce(MessageConst.LevelPassChanged);
        return true;
    }

    /// <summary>An open pass was paid once more, on another device. It is noted twice, and each new season takes one note away.</summary>
    void PayAhead(int passId)
    {
        PassOpened.Add(passId);
        Save();
    }

    /// <summary>Starts a pass's season anew: what was claimed and bought is forgotten.</summary>
    public void ResetFundData(int passId) => ResetFundData([passId]);

    public void ResetFundData(List<int> passIds)
    {
        foreach (int passId in passIds)
        {
            LevelPassManager.Instance.Forget(passId);
            PassOpened.Remove(passId);
        }
        Save();
        MessageCenter.Announce(MessageConst.LevelPassChanged);
    }

    public bool CheckMoneyPack(int id) => MoneyPackIds.Contains(id);
    public void BuyMoneyPack(int id) => Note(MoneyPackIds, id);

    /// <summary>The bonus of the first purchase was given.</summary>
    public bool CheckFirstChargeIds(int id) => FirstChargeIds.Contains(id);
    public void AddFirstChargeId(int id) => Note(FirstChargeIds, id);

    public static List<Recharge.Data> GetRechargeList() => [.. Recharge.Keys.Select(static id => Recharge.Get(id)!)];

    /// <summary>Gives the player a gift, whose first day can be claimed at once.</summary>
    public void BuyGift(int id)
    {
        if (!Gift3D.TryAdd(id, 0)) return;
        Gift3DStatus[id] = 1;
        ChangeGifts();
    }

    public bool CheckGiftBuy(int id) => Gift3D.ContainsKey(id);
    public bool CheckGiftGet(int id, int day) => Gift3D.TryGetValue(id, out int claimed) && day >= claimed && day < Gift3DStatus.GetValueOrDefault(id);
    public bool CheckGiftGet(int id) => Gift3D.TryGetValue(id, out int claimed) && claimed < Math.Min(GiftDays, Gift3DStatus.GetValueOrDefault(id));

    /// <summary>How many days were claimed.</summary>
    public int GetGiftReward(int id) => Gift3D.GetValueOrDefault(id);

    /// <summary>One more day was claimed; whoever calls gives its reward.</summary>
    public void AddGiftReward(int id)
    {
        if (!CheckGiftBuy(id)) return;
        Gift3D[id]++;
        ChangeGifts();
    }

    public static List<Gift3D.Data> GetGift3DList() => [.. ConfigData.Gift3D.Keys.Select(static id => ConfigData.Gift3D.Get(id)!)];

    /// <summary>All that the player's level allows, finished ones last.</summary>
    public List<Gift3D.Data> GetGift3Ds() => [.. GetGift3DList().Where(IsReached).OrderBy(IsFinished).ThenBy(static gift => gift.Level)];

    /// <summary>The gifts that the player's level allows and in which something is left.</summary>
    public List<Gift3D.Data> GetUnlockGift3Ds() => GetGift3DList().FindAll(gift => IsReached(gift) && !IsFinished(gift));

    /// <summary>The first one that he could buy now; -1 when he has all.</summary>
    public int GetUnBuyGift3DId() => GetUnlockGift3Ds().Find(gift => !CheckGiftBuy(gift.Id))?.Id ?? -1;

    /// <summary>The table names the level after which a gift is offered.</summary>
    static bool IsReached(Gift3D.Data gift) => gift.Level < AccountManager.Instance.PlayerLv;

    bool IsFinished(Gift3D.Data gift) => Gift3D.TryGetValue(gift.Id, out int claimed) && claimed >= GiftDays;

    bool HasGiftToGet() => ConfigData.Gift3D.Keys.Any(CheckGiftGet);

    void ChangeGifts()
    {
        Save();
        MessageCenter.Announce(MessageConst.Gift3DChanged);
        RedDotMgr.Instance.Refresh(EFunction.Gift3D);
    }

    void Note(List<int> ids, int id)
    {
        if (ids.Contains(id)) return;
        ids.Add(id);
        Save();
    }
}
