using Quelto.Plimsa.Purchases;

namespace Quelto.Plimsa.Internal;

/// <summary>What the SDK shows in the game's own windows and language.</summary>
public interface IPublisherScreens
{
    /// <summary>A price as the player's language writes it.</summary>
    string WriteDollars(decimal dollars);

    /// <summary>True when the player pays.</summary>
    Task<bool> Confirm(PurchaseOffer offer);

    /// <summary>Ends with the advert; true when it was watched to its end.</summary>
    Task<bool> ShowAdvert(Action onClicked);

    /// <summary>Lets the player say what he agrees to.</summary>
    void ShowPrivacy(Action? onClosed);
}
