using System.Globalization;
using ConfigData;
using Quelto.Plimsa.Internal.Analytics;

namespace GamePlay.Manager;

// What the publisher would like to know about the player's money and progress.
public static partial class SDKManager
{
    /// <summary>An amount has changed; called while the balance may still be below 0.</summary>
    public static void OnItemTransaction(int id, int num, ItemTransactionPlacement placement)
    {
        int balance = MoneyManager.Instance.GetMoneyNum(id);
        DLog.Log($"item transaction: {num} of {id} for {placement}, balance {balance}");
        string name = English(MoneyConfig.Get(id)!.Name);
        QueltoPlimsa.OnItemTransaction(new()
        {
            item = new(name, id == (int)MoneyType.Gem ? ItemType.hard_currency : ItemType.soft_currency),
            nbUnits = MathF.Abs(num),
            transactionType = num < 0 ? TransactionType.Out : TransactionType.In,
            level = AccountManager.Instance.PlayerLv.ToString(CultureInfo.InvariantCulture),
            balance = balance,
            placement = placement.ToString(),
            eventContextProperties = new() { ["max_level"] = ChapterManager.Instance.ChapterId, ["item"] = name },
        });
    }

    public static void CustomerEvent(string eventName, Dictionary<string, object?> context) => QueltoPlimsa.TrackCustomEventWithContext(eventName, context, []);

    /// <summary>Something of the player's has reached a new level.</summary>
    public static void OnUpgrade(string category, string? nameKey, int newLevel) => CustomerEvent("upgrade", new()
    {
        ["max_level"] = ChapterManager.Instance.ChapterId,
        ["upgrade_category"] = category,
        ["name"] = English(nameKey),
        ["new_level"] = newLevel,
    });

    /// <summary>Tells the attribution service, and nobody else, of a milestone by its token.</summary>
    public static void TrackAdjust(string token) => QueltoPlimsa.TrackCustomEventWithContext(token, [], [QueltoPlimsa.AnalyticsProvider.Attribution]);
}
