using Stub = Norvek.Protobuf.InAppPurchase.InAppPurchaseClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IIapClient"/>
public sealed class GrpcIapClient() : GrpcClient<Stub>(static channel => new(channel)), IIapClient
{
    public async Task<string> CreateAppStoreCheckoutSession(
        string installationId, InAppPurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, CancellationToken cancellationToken = default)
    {
        Require(installationId, nameof(installationId));
        return (await Rpc.CreateAppStoreCheckoutSessionAsync(new()
        {
            InstallationId = installationId,
            Purchase = GrpcIapProtoMapper.MapInAppPurchaseData(purchase),
            CheckoutSessionEventData = GrpcCheckoutProtoMapper.MapCheckoutSessionData(checkoutSessionEventData),
        }, UserHeaders(), cancellationToken: cancellationToken)).CheckoutSessionId;
    }

    public async Task<string> CreatePlayStoreCheckoutSession(
        string installationId, InAppPurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, CancellationToken cancellationToken = default)
    {
        Require(installationId, nameof(installationId));
        return (await Rpc.CreatePlayStoreCheckoutSessionAsync(new()
        {
            InstallationId = installationId,
            Purchase = GrpcIapProtoMapper.MapInAppPurchaseData(purchase),
            CheckoutSessionEventData = GrpcCheckoutProtoMapper.MapCheckoutSessionData(checkoutSessionEventData),
        }, UserHeaders(), cancellationToken: cancellationToken)).CheckoutSessionId;
    }

    public async Task<StripeCheckoutSessionResponse> CreateStripeCheckoutSession(
        string installationId, StripePurchaseData purchase, CheckoutSessionData? checkoutSessionEventData, InAppPurchasePlatform platform,
        CancellationToken cancellationToken = default)
    {
        Require(installationId, nameof(installationId));
        Wire.CreateStripeCheckoutSessionResp answer = await Rpc.CreateStripeCheckoutSessionAsync(new()
        {
            InstallationId = installationId,
            Purchase = GrpcIapProtoMapper.MapStripePurchaseData(purchase),
            CheckoutSessionEventData = GrpcCheckoutProtoMapper.MapCheckoutSessionData(checkoutSessionEventData),
            Platform = Map(platform),
        }, UserHeaders(), cancellationToken: cancellationToken);
        return new() { CheckoutSessionId = answer.CheckoutSessionId, CheckoutUrl = answer.CheckoutUrl };
    }

    public async Task<ValidationResponseData> ValidateAppStoreReceipt(
        string jwsTransaction, string installationId, CancellationToken cancellationToken = default)
    {
        Require(jwsTransaction, nameof(jwsTransaction));
        Require(installationId, nameof(installationId));
        return GrpcIapProtoMapper.MapValidationResponseData((await Rpc.ValidateAppStoreReceiptAsync(
            new() { JwsTransaction = jwsTransaction, InstallationId = installationId }, UserHeaders(), cancellationToken: cancellationToken))
            .ValidationResponseData);
    }

    public async Task<ValidationResponseData> ValidatePlayStoreReceipt(
        string purchaseToken, string storeProductId, string installationId, PurchaseKind kind, CancellationToken cancellationToken = default)
    {
        Require(purchaseToken, nameof(purchaseToken));
        Require(storeProductId, nameof(storeProductId));
        Require(installationId, nameof(installationId));
        return GrpcIapProtoMapper.MapValidationResponseData((await Rpc.ValidatePlayStoreReceiptAsync(new()
        {
            PurchaseToken = purchaseToken,
            StoreProductId = storeProductId,
            InstallationId = installationId,
            Kind = GrpcIapProtoMapper.MapPurchaseKind(kind),
        }, UserHeaders(), cancellationToken: cancellationToken)).ValidationResponseData);
    }

    public async Task<ValidationResponseData> ValidateStripeReceipt(
        string checkoutSessionId, string installationId, CancellationToken cancellationToken = default)
    {
        Require(checkoutSessionId, nameof(checkoutSessionId));
        Require(installationId, nameof(installationId));
        return GrpcIapProtoMapper.MapValidationResponseData((await Rpc.ValidateStripeReceiptAsync(
            new() { CheckoutSessionId = checkoutSessionId, InstallationId = installationId }, UserHeaders(), cancellationToken: cancellationToken))
            .ValidationResponseData);
    }

    public async Task<List<StripeProductInfo>> GetStripeProducts(InAppPurchasePlatform platform, CancellationToken cancellationToken = default) =>
    [
        .. (await Rpc.GetStripeProductsAsync(new() { Platform = Map(platform) }, UserHeaders(), cancellationToken: cancellationToken))
            .Products.Select(GrpcIapProtoMapper.MapStripeProductInfo),
    ];

    static Wire.InAppPurchasePlatform Map(InAppPurchasePlatform platform) => (Wire.InAppPurchasePlatform)WireEnum.Known(platform, nameof(platform));

    static void Require(string? value, string parameter) => Require(value, parameter, parameter);
}
