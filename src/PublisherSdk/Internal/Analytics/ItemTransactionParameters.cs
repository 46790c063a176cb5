namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>What kind of thing an item is. Hard currency is the one that players buy for real money.</summary>
public enum ItemType { soft_currency, hard_currency, consumable, persistent, other, unknown }

public enum TransactionType { In, Out }

public record struct ItemTransactionInfo(string itemName, ItemType itemType);

/// <summary>Something that the player has gained or spent.</summary>
public sealed class ItemTransactionParameters
{
    public ItemTransactionInfo item;
    public double nbUnits;
    public TransactionType transactionType;

    /// <summary>The player's level.</summary>
    public string level = "";

    /// <summary>What the player has now.</summary>
    public double? balance;

    /// <summary>What it was gained by or spent on.</summary>
    public string placement = "";
    public Dictionary<string, object?> eventContextProperties = [];
}
