using ConfigData;

namespace GamePlay.Manager;

// Rewards as tables write them become what the player really gets. Only CleanExchangeMoney changes an amount that he has.
public sealed partial class MoneyManager
{
    /// <summary>
    /// Tokens become gems and pieces, parts that no pet needs become souls, and equal things are one entry. The ratio multiplies the money, not the extra gems.
    /// </summary>
    public static CommonRewardData ExchangeRewards(
        List<MoneyData> originMoneyList, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1, bool mergeResult = true)
    {
        if (!mergeResult) return ExchangeRewardsNoMerge(originMoneyList, stoneIds, stoneNums, ratio);
        OrderedDictionary<int, int> stoneTokens = [], weaponTokens = [], partTokens = [], plain = [];
        foreach (MoneyData money in originMoneyList)
        {
            if (MoneyConfig.Get(money.id) is not { } row) continue;
            Add(row.Type switch
            {
                EMoneyType.RandomStone => stoneTokens,
                EMoneyType.RandomWeaponPiece => weaponTokens,
                EMoneyType.RandomPartPiece => partTokens,
                _ => plain,
            }, PetManager.SoulIfSpare(money.id), Product(money.num, ratio));
        }
        if (weaponTokens.Count > 0) RollPieces(plain, weaponTokens, GetWeaponPiecePool());
        if (partTokens.Count > 0) RollPieces(plain, partTokens, GetPartPiecePool());
        CommonRewardData reward = new() { moneyList = ToMoneys(plain), stoneList = StoneManager.ExchangeStone(stoneTokens) };
        ApplyExtraStones(reward.stoneList, stoneIds, stoneNums);
        return reward;
    }

    public static CommonRewardData ExchangeRewards(MoneyType moneyId, int moneyNum) => ExchangeRewards((int)moneyId, moneyNum);
    public static CommonRewardData ExchangeRewards(int moneyId, int moneyNum) => ExchangeRewards(new List<MoneyData> { new(moneyId, moneyNum) });

    public static CommonRewardData ExchangeRewards(Int2[] moneys, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1) =>
        ExchangeRewards(CommonUtils.Int2ArrayToMoneyDataList(moneys), stoneIds, stoneNums, ratio);

    public static CommonRewardData ExchangeRewards(int[] moneyIds, int[] moneyNums, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1) =>
        ExchangeRewards(moneyIds.Select((id, i) => new MoneyData(id, moneyNums[i])).ToList(), stoneIds, stoneNums, ratio);

    /// <summary>Turns tokens into what the player gets for them. Every entry stays as it was rolled, for screens that show them one by one.</summary>
    public static CommonRewardData ExchangeRewardsNoMerge(List<MoneyData> originMoneyList, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1)
    {
        CommonRewardData reward = new();
        List<int>? weaponPieces = null, partPieces = null;
        foreach (MoneyData money in originMoneyList)
        {
            if (MoneyConfig.Get(money.id) is not { } row) continue;
            int num = Product(money.num, ratio);
            List<int>? pool = row.Type switch
            {
                EMoneyType.RandomWeaponPiece => weaponPieces ??= GetWeaponPiecePool(),
                EMoneyType.RandomPartPiece => partPieces ??= GetPartPiecePool(),
                _ => null,
            };
            if (row.Type == EMoneyType.RandomStone) reward.stoneList.AddRange(StoneManager.ExchangeStone(new OrderedDictionary<int, int> { [money.id] = num }));
            else if (pool is { Count: > 0 }) RollPieceNoMerge(reward.moneyList, pool, num);
            else reward.moneyList.Add(new(PetManager.SoulIfSpare(money.id), num));
        }
        ApplyExtraStones(reward.stoneList, stoneIds, stoneNums);
        return reward;
    }

    public static void RollPieceNoMerge(List<MoneyData> moneyList, List<int> piecePool, int num)
    {
        OrderedDictionary<int, int> rolled = [];
        RollPieces(rolled, num, piecePool);
        moneyList.AddRange(ToMoneys(rolled));
    }

    /// <summary>Fixed gems join the first of their kind that was rolled, or come as entries of their own.</summary>
    public static void ApplyExtraStones(List<StoneData> stoneList, int[]? stoneIds, int[]? stoneNums)
    {
        int rolled = stoneList.Count;
        for (int i = 0; i < stoneIds?.Length; i++)
        {
            int id = stoneIds[i], num = stoneNums![i];
            int index = stoneList.FindIndex(0, rolled, stone => stone.id == id);
            if (index >= 0) stoneList[index].count += num;
            else if (num > 0) stoneList.Add(new(id, num));
        }
    }

    /// <summary>Pieces of the weapons that the player may use; each as likely as the next.</summary>
    public static List<int> GetWeaponPiecePool() =>
        [.. MoneyConfig.Keys.Where(id => MoneyConfig.Get(id) is { Type: EMoneyType.WeaponPiece } row && WeaponManager.Instance.IsWeaponUnlock(row.WeaponId))];

    public static List<int> GetPartPiecePool() => [.. MoneyConfig.Keys.Where(id => MoneyConfig.Get(id)!.Type == EMoneyType.PartPiece)];

    /// <summary>Exchanges what is left of an event's currency when the event is over; returns what the player got for it.</summary>
    public static List<MoneyData> CleanExchangeMoney(int moneyId, ItemTransactionPlacement placement)
    {
        int num = Instance.GetMoneyNum(moneyId);
        if (num <= 0 || !MoneyConfig.Exist(moneyId)) return [];
        Instance.CostMoney(moneyId, num, placement);
        Int2 target = MoneyConfig.Get(moneyId)!.ExchangeMoney;
        if (!MoneyConfig.Exist(target.x)) return [];
        int gain = Product(num, target.y);
        Instance.AddMoney(target.x, gain, placement);
        DLog.LogFormat(placement + ":货币兑换:{0}x{1} -> {2}x{3}", GetMoneyName(moneyId), num, GetMoneyName(target.x), gain);
        return [new(target.x, gain)];
    }

    public static string GetMoneyName(MoneyType moneyId) => GetMoneyName((int)moneyId);
    public static string GetMoneyName(int moneyId) => Utils.GetLanguage(MoneyConfig.Get(moneyId)!.Name!);

    /// <summary>The name with the number, as "Power x20".</summary>
    public static string GetGoodsName(int moneyId, int num) => $"{GetMoneyName(moneyId)} x{FrameUtils.FormatNumber(num)}";

    /// <summary>A token for which there is no piece yet stays a token, which the next start tries again.</summary>
    static void RollPieces(OrderedDictionary<int, int> counts, OrderedDictionary<int, int> tokens, List<int> pool)
    {
        foreach ((int token, int num) in tokens)
        {
            if (pool.Count > 0) RollPieces(counts, num, pool);
            else Add(counts, token, num);
        }
    }

    static void RollPieces(OrderedDictionary<int, int> counts, int num, List<int> pool)
    {
        for (int i = 0; i < num; i++) Add(counts, pool[Dice.Play.Int(0, pool.Count)], 1);
    }

    static void Add(OrderedDictionary<int, int> counts, int id, int num) => counts[id] = Sum(counts.GetValueOrDefault(id), num);

    static List<MoneyData> ToMoneys(OrderedDictionary<int, int> counts) => [.. counts.Select(count => new MoneyData(count.Key, count.Value))];
}
