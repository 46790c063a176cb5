namespace GamePlay.Manager;

// The one way in which the player pays for what he chooses.
public sealed partial class MoneyManager
{
    /// <summary>The price in gold from which on goods cost a day's savings or more.</summary>
    const int Savings = 10_000;

    /// <summary>
    /// The player is to say whether he gives these gems, or so much gold, for these goods. "Yes" calls back, and hears false when he has too little
    /// by then.
    /// </summary>
    public static event Action<MoneyData, string, Func<bool>>? PriceAsked;

    /// <summary>
    /// Takes the price and gives the goods, or neither. Gems are real money: they are taken when the player has said yes, unless he wants no such
    /// questions. So is the gold that he has saved. False when he has too little, which whoever sells tells him.
    /// </summary>
    /// <param name="offer">The price as it is now; null when he can't have it, or no longer. It is asked for again with his answer.</param>
    /// <param name="goods">What he reads that he gets.</param>
    /// <param name="placement">What it is for.</param>
    /// <param name="give">Hands over the goods.</param>
    public static bool Pay(Func<MoneyData?> offer, string goods, ItemTransactionPlacement placement, Action give) => Pay(offer, goods, placement, give, null);

    /// <summary>
    /// Takes a step that costs several things, and all that it costs, or neither. The step comes first: who hears that money has gone finds what it went for.
    /// No step costs gems, so he needn't be asked.
    /// </summary>
    public static bool Pay(List<MoneyData> prices, ItemTransactionPlacement placement, Action? takeStep = null)
    {
        if (!Instance.CheckMoney(prices)) return false;
        takeStep?.Invoke();
        Instance.CostMoney(prices, placement);
        return true;
    }

    /// <param name="agreed">The price to which the player has said yes: he isn't asked again unless it has become dearer.</param>
    static bool Pay(Func<MoneyData?> offer, string goods, ItemTransactionPlacement placement, Action give, int? agreed)
    {
        if (offer() is not { id: var id, num: var num } price) return true;
        if (!Instance.CheckMoney(id, num)) return false;
        if (agreed is { } sum ? num > sum : MustAsk(price))
        {
            PriceAsked?.Invoke(price, goods, () => Pay(offer, goods, placement, give, num));
            return true;
        }
        Instance.CostMoney(id, num, placement);
        give();
        return true;
    }

    static bool MustAsk(MoneyData price) => (MoneyType)price.id switch
    {
        MoneyType.Gem => !AccountManager.Instance.NoToggleCostGemNotice,
        MoneyType.Gold => price.num >= Savings,
        _ => false,
    };
}
