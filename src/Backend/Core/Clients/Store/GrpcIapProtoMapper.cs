namespace Quelto.Norvek.Internal;

/// <summary>Purchases to the wire, and what came of them from it.</summary>
static class GrpcIapProtoMapper
{
    public static Wire.InAppPurchaseData MapInAppPurchaseData(InAppPurchaseData purchase)
    {
        ArgumentNullException.ThrowIfNull(purchase);
        return new() { StoreProductId = Required(purchase.ProductId, nameof(purchase.ProductId)), Intent = MapIntent(purchase.Intent) };
    }

    public static Wire.StripePurchaseData MapStripePurchaseData(StripePurchaseData purchase)
    {
        ArgumentNullException.ThrowIfNull(purchase);
        return new()
        {
            StoreProductId = Required(purchase.ProductId, nameof(purchase.ProductId)),
            PriceId = Required(purchase.PriceId, nameof(purchase.PriceId)),
            Intent = MapIntent(purchase.Intent),
        };
    }

    public static Wire.PurchaseKind MapPurchaseKind(PurchaseKind kind) => (Wire.PurchaseKind)WireEnum.Known(kind, nameof(kind));

    public static ValidationResponseData MapValidationResponseData(Wire.ValidationResponseData? source)
    {
        if (source == null)
        {
            throw new InvalidOperationException("Server returned a receipt-validation response with no ValidationResponseData payload. " +
                "This is a server contract violation and should never happen.");
        }
        return new()
        {
            Status = WireEnum.Known((ValidationStatus)source.Status, "status"),
            Pending = GrpcInventoryProtoMapper.MapDeliveries(source.RewardData?.Pending),
        };
    }

    public static StripeProductInfo MapStripeProductInfo(Wire.StripeProductInfo source) => new()
    {
        Sku = source.Sku,
        PriceId = source.PriceId,
        Title = source.Title,
        Description = source.Description,
        UnitAmount = source.UnitAmount,
        Currency = source.Currency,
    };

    static Wire.InAppPurchaseIntent? MapIntent(InAppPurchaseIntent? source) => source == null ? null : new()
    {
        Kind = MapPurchaseKind(source.Kind),
        OneTimePurchase = source.OneTimePurchase == null ? null : new() { Items = MapItems(source.OneTimePurchase) },
        SubscriptionPurchase = source.SubscriptionPurchase is not { } subscription ? null : new()
        {
            RenewableItems = MapItems(subscription.RenewableItems), BonusItems = MapItems(subscription.BonusItems),
        },
    };

    static Wire.PurchaseItems MapItems(PurchaseItems? source)
    {
        Wire.PurchaseItems items = new();
        foreach (PurchaseConsumableItem item in source?.Consumables ?? []) items.Consumables[IdOf(item, "Consumable")] = new() { Quantity = item.Quantity };
        foreach (PurchaseExpiringItem item in source?.Expiring ?? [])
            items.Expiring[IdOf(item, "Expiring")] = new() { Quantity = item.Quantity, DurationSeconds = item.DurationSeconds };
        foreach (PurchasePermanentItem item in source?.Permanent ?? []) items.Permanent[IdOf(item, "Permanent")] = new();
        return items;
    }

    static string IdOf(Item item, string kind) => Required(item.ItemTypeId, kind + ".ItemTypeId", "items");

    static string Required(string? value, string what, string parameter = "purchase") =>
        string.IsNullOrEmpty(value) ? throw new ArgumentException(what + " cannot be null or empty", parameter) : value;
}
