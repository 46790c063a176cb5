using Quelto.Plimsa.Core;
using Quelto.Plimsa.Purchases;

// The store. Without one nothing has a price.
public static partial class QueltoPlimsa
{
    public static bool IsIAPEnabled => Store != null;

    /// <summary>The player has paid for a game without adverts, for good.</summary>
    public static bool IsPremium => UserPurchasedProducts.All.Any(static product => product.IsPremium);

    static TestStore? Store => QueltoPlimsaServices.TryGet(out TestStore? store) ? store : null;

    /// <summary>Whom the store tells how purchases end, in place of the one before.</summary>
    public static void RegisterPurchaseDelegate(IPurchaseDelegate purchaseDelegate) => Store?.Register(purchaseDelegate);

    /// <summary>The answer comes through the registered delegate.</summary>
    public static void Purchase(string productId) => Store?.Purchase(productId);

    /// <summary>Delivers again what the player owns for good, and then calls back with success and a message.</summary>
    public static void RestorePurchases(Action<bool, string> onComplete)
    {
        if (Store is { } store) store.Restore(onComplete);
        else onComplete(false, "There is no store.");
    }

    public static ProductReceivedInfo? GetProduct(string productId) => Store?.Find(productId);
    public static LocalizedPriceInfo? GetLocalizedProductPriceInfo(string productId) => GetProduct(productId)?.LocalizedPriceInfo;

    /// <summary>The price as buttons show it; empty without one.</summary>
    public static string GetLocalizedProductPrice(string productId) => GetLocalizedProductPriceInfo(productId)?.formattedPrice ?? "";
}
