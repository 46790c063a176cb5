namespace Quelto.Norvek;

/// <summary>
/// The backend's part of a purchase. It opens a checkout before the player pays; afterwards it takes the store's proof of payment and delivers what he has
/// bought.
/// </summary>
public interface IIapClient : INorvekClient, IInitializable
{
    /// <summary>Gives the checkout's id.</summary>
    Task<string> CreateAppStoreCheckoutSession(
        string installationId, InAppPurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, CancellationToken cancellationToken = default);
    Task<string> CreatePlayStoreCheckoutSession(
        string installationId, InAppPurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, CancellationToken cancellationToken = default);
    Task<StripeCheckoutSessionResponse> CreateStripeCheckoutSession(
        string installationId, StripePurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, InAppPurchasePlatform platform,
        CancellationToken cancellationToken = default);
    Task<ValidationResponseData> ValidateAppStoreReceipt(string jwsTransaction, string installationId, CancellationToken cancellationToken = default);
    Task<ValidationResponseData> ValidatePlayStoreReceipt(
        string purchaseToken, string storeProductId, string installationId, PurchaseKind kind, CancellationToken cancellationToken = default);
    Task<ValidationResponseData> ValidateStripeReceipt(string checkoutSessionId, string installationId, CancellationToken cancellationToken = default);
    Task<List<StripeProductInfo>> GetStripeProducts(InAppPurchasePlatform platform, CancellationToken cancellationToken = default);
}
