namespace LocalServer.Store;

/// <summary>Something for sale. What a purchase gives stands here, whatever the game says about it.</summary>
public sealed record Product(Wire.StripeProductInfo Info, Wire.PurchaseKind Kind, Wire.PurchaseItems Items);
