using ConfigData;

namespace GamePlay.Manager;

// The counters of the boxes from which stones are drawn. The draws themselves are made by the store's screen.
public sealed partial class ShopManager
{
    const int NormalBox = 1, GoldenBox = 2;

    public void AddStoreStoneVideoCount(int id)
    {
        CountUp(StoreStoneVideoCount, id);
        Save();
    }

    public int GetStoreStoneVideoCount(int id) => StoreStoneVideoCount.GetValueOrDefault(id);

    /// <summary>One draw more since the last one from the better pool.</summary>
    public void AddStoneGetCount(int id)
    {
        CountUp(StoreStoneGetCountDic, id);
        if (id == NormalBox) taskManager.DoneTaskType(ETaskType.BuyNormalStoneBox, 1);
        else if (id == GoldenBox) taskManager.DoneTaskType(ETaskType.BuyGoldenStoneBox, 1);
        Save();
    }

    public int GetStoreStoneGetCount(int id) => StoreStoneGetCountDic.GetValueOrDefault(id);

    public void ResetStoneGetCount(int id)
    {
        if (!StoreStoneGetCountDic.ContainsKey(id)) return;
        StoreStoneGetCountDic[id] = 0;
        Save();
    }

    /// <summary>The odds of a draw.</summary>
    public static List<GachaInfoData.Data> GetGachaInfoData(int type) => [.. GachaInfoData.Keys.Select(static id => GachaInfoData.Get(id)!).Where(line => line.Type == type)];

    /// <summary>A ticket for one of the boxes, or gold for nothing.</summary>
    public bool HasResourceRed() =>
        FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreResource)
        && (HasTicket(NormalBox) || HasTicket(GoldenBox) || HasPieceTicket()
            || GoldStore.Keys.Any(id => GoldStore.Get(id) is { Type: EBuyType.Free } row && row.Limit > GetGoldBuyCount(id)));

    /// <summary>A ticket for a box of pieces to wear: these boxes come with the feature of the pieces.</summary>
    bool HasPieceTicket() =>
        FunctionUnlockMgr.Instance.IsUnlock(EFunction.Equip) && EquipStore.Keys.Any(id => moneyManager.GetMoneyNum(EquipStore.Get(id)!.ExchangeId) > 0);

    bool HasTicket(int box) => StoneStore.Exist(box) && moneyManager.GetMoneyNum(StoneStore.Get(box)!.ExchangeId) > 0;
}
