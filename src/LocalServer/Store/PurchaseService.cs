/*
 * Sells the products of the server's options in two steps. A create call opens a checkout and
 * gives the game its id; a validate call takes that id back as the receipt, uses the checkout up
 * and puts the product's items in line as a delivery. The game owns them only after it
 * acknowledges the delivery through the inventory. All three stores share Open and Validate and
 * differ just in the request field that carries the id.
 */
using Grpc.Core;
using LocalServer.Calls;
using Status = Norvek.Protobuf.ValidationResponseData.Types.ValidationStatus;

namespace LocalServer.Store;

/// <summary>There is no store to ask here: the id of an open checkout is the proof of payment, once, for the user and installation that opened it.</summary>
sealed class PurchaseService(Call call) : Wire.InAppPurchase.InAppPurchaseBase
{
    public override Task<Wire.CreateAppStoreCheckoutSessionResp> CreateAppStoreCheckoutSession(
        Wire.CreateAppStoreCheckoutSessionReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.CreateAppStoreCheckoutSessionResp { CheckoutSessionId = Open(request.InstallationId, request.Purchase?.StoreProductId) });

    public override Task<Wire.CreatePlayStoreCheckoutSessionResp> CreatePlayStoreCheckoutSession(
        Wire.CreatePlayStoreCheckoutSessionReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.CreatePlayStoreCheckoutSessionResp { CheckoutSessionId = Open(request.InstallationId, request.Purchase?.StoreProductId) });

    public override Task<Wire.CreateStripeCheckoutSessionResp> CreateStripeCheckoutSession(
        Wire.CreateStripeCheckoutSessionReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.CreateStripeCheckoutSessionResp { CheckoutSessionId = Open(request.InstallationId, request.Purchase?.StoreProductId) });

    /// <summary>
    /// A request without a purchase arrives with a null product, which matches no Sku and is
    /// refused like an unknown one.
    /// </summary>
    string Open(string installation, string? product)
    {
        if (Find(product) == null) throw new Refusal(StatusCode.NotFound, "no such product");
        // Only the hash is stored, so the id can't be read back from the table. HashToken must
        // give equal results for equal tokens, or Validate wouldn't find the row.
        string id = Secrets.NewToken();
        call.Run("INSERT INTO checkouts (id, user, installation, product) VALUES (@Hash, @User, @installation, @product)",
            new { Hash = Secrets.HashToken(id), call.User, installation, product });
        return id;
    }

    public override Task<Wire.ValidateAppStoreReceiptResp> ValidateAppStoreReceipt(
        Wire.ValidateAppStoreReceiptReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.ValidateAppStoreReceiptResp { ValidationResponseData = Validate(request.JwsTransaction, request.InstallationId) });

    public override Task<Wire.ValidatePlayStoreReceiptResp> ValidatePlayStoreReceipt(
        Wire.ValidatePlayStoreReceiptReq request, ServerCallContext context)
    {
        // The kind is compared before Validate, because that uses the checkout up: after a wrong
        // kind it is still open. An unknown product gives null, which equals no kind.
        Wire.ValidationResponseData data = Find(request.StoreProductId)?.Kind == request.Kind
            ? Validate(request.PurchaseToken, request.InstallationId, request.StoreProductId)
            : new() { Status = Status.Failure };
        return Task.FromResult(new Wire.ValidatePlayStoreReceiptResp { ValidationResponseData = data });
    }

    public override Task<Wire.ValidateStripeReceiptResp> ValidateStripeReceipt(Wire.ValidateStripeReceiptReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.ValidateStripeReceiptResp { ValidationResponseData = Validate(request.CheckoutSessionId, request.InstallationId) });

    /// <summary>
    /// Without an expected product, coalesce compares the column with itself and any product
    /// passes. With one, a checkout for another product isn't matched and stays open.
    /// </summary>
    Wire.ValidationResponseData Validate(string proof, string installation, string? expected = null)
    {
        // Finding and removing are one statement, so the same proof can't pay twice. User and
        // installation must be those that opened the checkout.
        string? paid = call.Find<string>("""
            DELETE FROM checkouts
            WHERE id = @Hash AND user = @User AND installation = @installation AND product = coalesce(@expected, product)
            RETURNING product
            """, new { Hash = Secrets.HashToken(proof), call.User, installation, expected });
        // When no row matched, paid is null and Find returns null, as no Sku is null.
        if (Find(paid) is not { } product) return new() { Status = Status.Failure };
        Wire.InventoryPendingDeliveryBundle delivery = new()
        {
            Bundle = Pack(product.Items),
            Source = Wire.InventoryPendingDeliveryBundle.Types.Source.InAppPurchase,
            SourceReferenceId = product.Info.Sku,
        };
        // Must come before the answer is built: Deliver writes the AckId into this same object,
        // and the game needs it to acknowledge.
        Inventory.Deliver(call, delivery);
        return new() { Status = Status.Success, RewardData = new() { Pending = { delivery } } };
    }

    static Wire.InventoryBundle Pack(Wire.PurchaseItems items)
    {
        Wire.InventoryBundle bundle = new();
        foreach ((string type, Wire.PurchaseConsumableItem item) in items.Consumables)
            bundle.Consumables[type] = new() { Item = new() { ItemTypeId = type, Quantity = item.Quantity } };
        // The product tells a number of periods and their length, the bundle only the total: 3 of
        // 86400 seconds become 259200. It is a duration, not an end time, since it starts to run
        // when the bundle is taken.
        foreach ((string type, Wire.PurchaseExpiringItem item) in items.Expiring)
            bundle.Expiring[type] = new() { ItemTypeId = type, DurationSeconds = item.Quantity * item.DurationSeconds };
        foreach (string type in items.Permanent.Keys) bundle.Permanent[type] = new() { ItemTypeId = type };
        return bundle;
    }

    public override Task<Wire.GetStripeProductsResp> GetStripeProducts(Wire.GetStripeProductsReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.GetStripeProductsResp { Products = { call.Options.Products.Select(product => product.Info) } });

    /// <summary>
    /// If two products share a Sku, the first in the list is the one sold.
    /// </summary>
    Product? Find(string? id) => call.Options.Products.FirstOrDefault(product => product.Info.Sku == id);
}
