/*
 * Plays the publisher's screens for tests and answers through delegates that a test can swap. Each
 * offer is recorded before the answer is asked for, so it stays in the list even when OnOffer
 * throws or its task is still open.
 */
using System.Globalization;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Purchases;

namespace Backend.Tests.Sdk;

/// <summary>A player who answers as the test says.</summary>
sealed class ScriptedScreens : IPublisherScreens
{
    public List<PurchaseOffer> Offers { get; } = [];
    public Func<PurchaseOffer, Task<bool>> OnOffer { get; set; } = static _ => Task.FromResult(true);
    public Func<Action, Task<bool>> OnAdvert { get; set; } = static _ => Task.FromResult(true);

    public string WriteDollars(decimal dollars) => string.Create(CultureInfo.InvariantCulture, $"${dollars:0.00}");

    public Task<bool> Confirm(PurchaseOffer offer)
    {
        Offers.Add(offer);
        return OnOffer(offer);
    }

    public Task<bool> ShowAdvert(Action onClicked) => OnAdvert(onClicked);
    public void ShowPrivacy(Action? onClosed) => onClosed?.Invoke();
}
