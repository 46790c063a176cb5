namespace Quelto.Norvek;

public enum PurchaseKind { OneTime, Subscription }
public enum InAppPurchasePlatform { Ios, Android }

/// <summary>What the backend made of a proof of payment. One that is pending or delayed can be sent again later.</summary>
public enum ValidationStatus { Success, Failure, Pending, Delayed }

public abstract class StoreProduct
{
    public string? ProductId { get; set; }
}

/// <summary>A product and what its buyer gets.</summary>
public class InAppPurchaseData : StoreProduct
{
    public InAppPurchaseIntent? Intent { get; set; }
}

/// <summary>A product that is bought on a web page, at one of its prices.</summary>
public class StripePurchaseData : InAppPurchaseData
{
    public string? PriceId { get; set; }
}

/// <summary>What the game expects a purchase to bring.</summary>
public class InAppPurchaseIntent
{
    public PurchaseKind Kind { get; set; }
    public OneTimePurchaseData? OneTimePurchase { get; set; }
    public SubscriptionPurchaseData? SubscriptionPurchase { get; set; }
}

public class PurchaseItems
{
    public List<PurchaseConsumableItem>? Consumables { get; set; }
    public List<PurchaseExpiringItem>? Expiring { get; set; }
    public List<PurchasePermanentItem>? Permanent { get; set; }
}

public class OneTimePurchaseData : PurchaseItems;

public class SubscriptionPurchaseData
{
    /// <summary>Given in each period.</summary>
    public PurchaseItems? RenewableItems { get; set; }
    public PurchaseItems? BonusItems { get; set; }
}

public class PurchaseConsumableItem : Item
{
    public long Quantity { get; set; }
}

public class PurchaseExpiringItem : Item
{
    public long Quantity { get; set; }
    public long DurationSeconds { get; set; }
}

public class PurchasePermanentItem : Item;

/// <summary>The backend's answer to a proof of payment, with what it delivers for it.</summary>
public class ValidationResponseData
{
    public ValidationStatus Status { get; set; }
    public List<PendingDeliveryBundle>? Pending { get; set; }
}

/// <summary>A product that is sold on a web page.</summary>
public class StripeProductInfo
{
    public string? Sku { get; set; }
    public string? PriceId { get; set; }
    public string? Title { get; set; }
    public string? Description { get; set; }

    /// <summary>In the smallest unit of the currency.</summary>
    public long UnitAmount { get; set; }
    public string? Currency { get; set; }
}

public class StripeCheckoutSessionResponse
{
    public string? CheckoutSessionId { get; set; }

    /// <summary>The page where the player pays.</summary>
    public string? CheckoutUrl { get; set; }
}
