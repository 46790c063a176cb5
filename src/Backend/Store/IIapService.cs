namespace Quelto.Norvek.Services;

/// <summary>
/// The backend's part of purchases, for this installation. It isn't among the services that start by themselves: an application makes its own.
/// </summary>
public interface IIapService
{
    bool IsReady { get; }

    /// <summary>Opens a checkout for the platform's own store, and gives its id.</summary>
    Task<string> CreateCheckoutSession(
        InAppPurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, InAppPurchasePlatform platform, CancellationToken cancellationToken = default);
    Task<StripeCheckoutSessionResponse> CreateStripeCheckoutSession(
        StripePurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, InAppPurchasePlatform platform, CancellationToken cancellationToken = default);
    Task<ValidationResponseData> ValidateAppStoreReceipt(string jwsTransaction, CancellationToken cancellationToken = default);
    Task<ValidationResponseData> ValidatePlayStoreReceipt(
        string purchaseToken, string storeProductId, PurchaseKind kind, CancellationToken cancellationToken = default);
    Task<ValidationResponseData> ValidateStripeReceipt(string checkoutSessionId, CancellationToken cancellationToken = default);
    Task<List<StripeProductInfo>> GetStripeProducts(InAppPurchasePlatform platform, CancellationToken cancellationToken = default);
}
