using Engine;
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Common;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Internal;

namespace Quelto.Plimsa.Purchases;

/// <summary>
/// A store without a till: it sells for play money, of which everybody has some at first and gets more each day. What was paid is
/// kept in a file of its own until the game says that the player has it, so that no end of the program comes between the two.
/// </summary>
sealed class TestStore
{
    const decimal FirstMoney = 3, DailyMoney = 1;
    const string SpentKey = "Spent", BoughtKey = "Bought", PaidKey = "Paid";

    readonly PersistentData data = new(Path.Combine(App.DataFolder, "store.json"));
    readonly ProductsAsset products = ProductsAsset.Load() ?? new();
    IPurchaseDelegate? buyer;
    bool isAsking;

    sealed record Payment(string Id, string ProductId);

    decimal Spent => data.Get<decimal>(SpentKey);
    decimal MoneyLeft => Math.Max(0, FirstMoney + DailyMoney * AnalyticsStorageHelper.Instance.GetDaysSinceInstall() - Spent);
    List<string> BoughtIds => data.Get<List<string>>(BoughtKey) ?? [];
    List<Payment> Paid => data.Get<List<Payment>>(PaidKey) ?? [];

    /// <summary>All that was delivered, the oldest first.</summary>
    public IEnumerable<ProductReceivedInfo> Bought => BoughtIds.Select(Find).OfType<ProductReceivedInfo>();

    public ProductReceivedInfo? Find(string productId) => products.Find(productId);

    /// <summary>From now on this one gets the products, and first those that were paid and never arrived.</summary>
    public async void Register(IPurchaseDelegate purchaseDelegate)
    {
        buyer = purchaseDelegate;
        await MainThread.NextFrame();
        if (buyer != purchaseDelegate) return;
        buyer.OnInitializeSuccess();
        foreach (Payment payment in Paid) Deliver(payment);
    }

    public async void Purchase(string productId)
    {
        ProductReceivedInfo? product = Find(productId);
        QueltoPurchaseFailureReason? failure = QueltoPurchaseFailureReason.Unknown;
        Payment payment = new(Guid.NewGuid().ToString(), productId);
        try { failure = product == null ? QueltoPurchaseFailureReason.ProductUnavailable : await Pay(payment, product); }
        catch (Exception exception) { CoreLogger.Core.Exception(exception, "A purchase failed"); }
        if (failure is { } reason) buyer?.OnPurchaseFailure(reason, product, "");
        else Deliver(payment);
    }

    /// <summary>Delivers again what the player owns for good.</summary>
    public void Restore(Action<bool, string> onComplete)
    {
        foreach (ProductReceivedInfo product in Bought.Where(IsForGood).ToArray()) TryDeliver(product with { IsRestorationPurchase = true });
        onComplete(true, "");
    }

    /// <summary>Null when it is paid, and that is on the disk.</summary>
    async Task<QueltoPurchaseFailureReason?> Pay(Payment payment, ProductReceivedInfo product)
    {
        if (isAsking) return QueltoPurchaseFailureReason.ExistingPurchasePending;
        if (!QueltoPlimsaServices.TryGet(out IPublisherScreens? screens)) return QueltoPurchaseFailureReason.PurchasingUnavailable;
        decimal price = (decimal)product.LocalizedPriceInfo.price;
        bool isOwned = IsForGood(product) && (BoughtIds.Contains(product.ProductId) || Paid.Exists(one => one.ProductId == product.ProductId));
        isAsking = true;
        try
        {
            if (!await screens.Confirm(new(product, ProductsAsset.Format(MoneyLeft), price <= MoneyLeft, isOwned)))
                return QueltoPurchaseFailureReason.UserCancelled;
        }
        finally { isAsking = false; }
        if (isOwned) return QueltoPurchaseFailureReason.DuplicateTransaction;
        if (price > MoneyLeft) return QueltoPurchaseFailureReason.PaymentDeclined;
        data.Set(SpentKey, Spent + price);
        data.Set<List<Payment>>(PaidKey, [.. Paid, payment]);
        if (data.TrySave()) return null;
        data.Set(SpentKey, Spent - price);
        data.Set<List<Payment>>(PaidKey, Paid.FindAll(one => one != payment));
        return QueltoPurchaseFailureReason.PaymentDeclined;
    }

    static bool IsForGood(ProductReceivedInfo product) => product.ProductType == PurchaseProductType.NonConsumable;

    void Deliver(Payment payment)
    {
        if (Find(payment.ProductId) is not { } product || !TryDeliver(product with { TransactionID = payment.Id })) return;
        data.Set<List<Payment>>(PaidKey, Paid.FindAll(one => one != payment));
        data.Set<List<string>>(BoughtKey, [.. BoughtIds, product.ProductId]);
        data.TrySave();
    }

    bool TryDeliver(ProductReceivedInfo product)
    {
        try { return buyer?.OnPurchaseComplete(product) ?? false; }
        catch (Exception exception)
        {
            CoreLogger.Core.Exception(exception, $"{product.ProductId} could not be delivered");
            return false;
        }
    }
}
