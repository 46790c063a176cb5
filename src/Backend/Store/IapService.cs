using Quelto.Identity;
using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IIapService"/>
public sealed class IapService : IIapService
{
    readonly IIapClient _client;
    readonly IIdentityService _identityService;

    public IapService(IIapClient client, IIdentityService identityService)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(identityService);
        (_client, _identityService) = (client, identityService);
    }

    public bool IsReady => _client.IsReady;

    string Installation => _identityService.GetInstallationId();

    public Task<string> CreateCheckoutSession(
        InAppPurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, InAppPurchasePlatform platform,
        CancellationToken cancellationToken = default) => platform switch
        {
            InAppPurchasePlatform.Ios => _client.EnsureReady().CreateAppStoreCheckoutSession(Installation, purchase, checkoutSessionEventData, cancellationToken),
            InAppPurchasePlatform.Android => _client.EnsureReady().CreatePlayStoreCheckoutSession(Installation, purchase, checkoutSessionEventData, cancellationToken),
            _ => throw new ArgumentOutOfRangeException(nameof(platform), platform, $"Unsupported platform: {(int)platform}"),
        };

    public Task<StripeCheckoutSessionResponse> CreateStripeCheckoutSession(
        StripePurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, InAppPurchasePlatform platform,
        CancellationToken cancellationToken = default) =>
        _client.EnsureReady().CreateStripeCheckoutSession(Installation, purchase, checkoutSessionEventData, platform, cancellationToken);

    public Task<ValidationResponseData> ValidateAppStoreReceipt(string jwsTransaction, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().ValidateAppStoreReceipt(jwsTransaction, Installation, cancellationToken);

    public Task<ValidationResponseData> ValidatePlayStoreReceipt(
        string purchaseToken, string storeProductId, PurchaseKind kind, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().ValidatePlayStoreReceipt(purchaseToken, storeProductId, Installation, kind, cancellationToken);

    public Task<ValidationResponseData> ValidateStripeReceipt(string checkoutSessionId, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().ValidateStripeReceipt(checkoutSessionId, Installation, cancellationToken);

    public Task<List<StripeProductInfo>> GetStripeProducts(InAppPurchasePlatform platform, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().GetStripeProducts(platform, cancellationToken);
}
