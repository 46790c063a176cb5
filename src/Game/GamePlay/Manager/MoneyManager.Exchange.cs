/*
 * Brings the different shapes of a reward into one: single ids, pairs and parallel arrays are all
 * turned into a list of MoneyData and handed to the list overload of ExchangeRewards. The methods
 * are static and work on their arguments, so a caller passes the result on to be granted as a
 * separate step. Gem arrays and the ratio travel through unchanged.
 */
namespace GamePlay.Manager;

// Rewards as tables write them become what the player really gets. Nothing here changes an amount.
public sealed partial class MoneyManager
{
    public static CommonRewardData ExchangeRewards(List<MoneyData> originMoneyList, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1, bool mergeResult = true) => new();
    public static CommonRewardData ExchangeRewards(MoneyType moneyId, int moneyNum) => ExchangeRewards(new List<MoneyData> { new(moneyId, moneyNum) });
    public static CommonRewardData ExchangeRewards(int moneyId, int moneyNum) => ExchangeRewards(new List<MoneyData> { new(moneyId, moneyNum) });

    /// <summary>
    /// mergeResult is not offered here, so the list overload runs with its default of true.
    /// </summary>
    public static CommonRewardData ExchangeRewards(Int2[] moneys, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1) =>
        ExchangeRewards(CommonUtils.Int2ArrayToMoneyDataList(moneys), stoneIds, stoneNums, ratio);

    /// <summary>
    /// The arrays are matched by position, and Zip stops at the shorter one: ids [1, 2, 3] with
    /// nums [10, 20] give two entries, and id 3 is dropped without an error.
    /// </summary>
    public static CommonRewardData ExchangeRewards(int[] moneyIds, int[] moneyNums, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1) =>
        ExchangeRewards([.. moneyIds.Zip(moneyNums, (id, num) => new MoneyData(id, num))], stoneIds, stoneNums, ratio);

    public static CommonRewardData ExchangeRewardsNoMerge(List<MoneyData> originMoneyList, int[]? stoneIds = null, int[]? stoneNums = null, int ratio = 1) => new();
    public static void RollPieceNoMerge(List<MoneyData> moneyList, List<int> piecePool, int num) { }
    public static void ApplyExtraStones(List<StoneData> stoneList, int[]? stoneIds, int[]? stoneNums) { }
    public static List<int> GetWeaponPiecePool() => [];
    public static List<int> GetPartPiecePool() => [];
    public static void CleanExchangeMoney(int moneyId, ItemTransactionPlacement placement) { }
    public static string GetMoneyName(MoneyType moneyId) => GetMoneyName((int)moneyId);
    public static string GetMoneyName(int moneyId) => "";
}
