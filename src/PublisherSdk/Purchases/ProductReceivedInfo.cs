namespace Quelto.Plimsa.Purchases;

/// <summary>How long a product lasts: a consumable is used up and can be bought again, a non-consumable is the player's for good.</summary>
public enum PurchaseProductType { Consumable, NonConsumable, Subscription, Unknown }

/// <summary>A price with its currency, and as the player's language writes it.</summary>
public sealed class LocalizedPriceInfo
{
    public double price;
    public string isoCurrencyCode = "";

    /// <summary>As buttons show it.</summary>
    public string formattedPrice = "";
}

/// <summary>A product of the store; when the store delivers it, with the payment that it is for.</summary>
public sealed record ProductReceivedInfo
{
    public string ProductId { get; init; } = "";

    /// <summary>The key of its name among the game's texts.</summary>
    public string ProductName { get; init; } = "";
    public PurchaseProductType ProductType { get; init; }
    public LocalizedPriceInfo LocalizedPriceInfo { get; init; } = new();
    public float UsdPrice { get; init; }
    public bool IsAvailable { get; init; }

    /// <summary>Whoever owns it never sees an advert.</summary>
    public bool IsPremium { get; init; }

    /// <summary>One payment has one id, however often it is delivered.</summary>
    public string TransactionID { get; init; } = "";

    /// <summary>Nothing was paid now: the player gets back what he has bought before.</summary>
    public bool IsRestorationPurchase { get; init; }
}
