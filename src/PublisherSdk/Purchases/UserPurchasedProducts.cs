using Quelto.Plimsa.Core;

namespace Quelto.Plimsa.Purchases;

/// <summary>Everything that the player has bought on this device, the oldest first.</summary>
public static class UserPurchasedProducts
{
    public static IEnumerable<ProductReceivedInfo> All => QueltoPlimsaServices.TryGet(out TestStore? store) ? store.Bought : [];
}
