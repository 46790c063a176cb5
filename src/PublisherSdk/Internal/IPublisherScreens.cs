using Quelto.Plimsa.Purchases;

namespace Quelto.Plimsa.Internal;

/// <summary>The windows that the SDK needs and the game draws.</summary>
public interface IPublisherScreens
{
    /// <summary>True when the player pays.</summary>
    Task<bool> Confirm(PurchaseOffer offer);

    /// <summary>Ends with the advert; true when it was watched to its end.</summary>
    Task<bool> ShowAdvert(Action onClicked);

    /// <summary>Lets the player say what he agrees to.</summary>
    void ShowPrivacy(Action? onClosed);
}
