namespace Quelto.Plimsa.Purchases;

public enum QueltoInitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown }

public enum QueltoPurchaseFailureReason { PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown }

/// <summary>Whom the store tells how purchases end. Every purchase ends in one call.</summary>
public interface IPurchaseDelegate
{
    void OnInitializeSuccess();
    void OnInitializeFailure(QueltoInitializationFailureReason reason);

    /// <summary>Something was paid. True when the player has got it; otherwise it comes again.</summary>
    bool OnPurchaseComplete(ProductReceivedInfo product);

    void OnPurchaseFailure(QueltoPurchaseFailureReason reason, ProductReceivedInfo? product, string description);

    /// <summary>The payment takes longer, perhaps days. It will end in another call.</summary>
    void OnPurchaseDeferred(ProductReceivedInfo product);
}
