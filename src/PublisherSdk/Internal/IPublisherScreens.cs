using Quelto.Plimsa.Purchases;

namespace Quelto.Plimsa.Internal;

/// <summary>The windows that the SDK needs and the game draws.</summary>
public interface IPublisherScreens
{
    /// <summary>True when the player pays.</summary>
    Task<bool> Confirm(PurchaseOffer offer);
}
