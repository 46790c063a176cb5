namespace Quelto.Plimsa.Purchases;

/// <summary>What the store asks the player before he pays.</summary>
/// <param name="Product">What he is about to buy.</param>
/// <param name="MoneyLeft">His play money, as text.</param>
/// <param name="IsAffordable">His play money is enough.</param>
/// <param name="IsOwned">He has it for good already, and gets it back by restoring.</param>
public sealed record PurchaseOffer(ProductReceivedInfo Product, string MoneyLeft, bool IsAffordable, bool IsOwned);
