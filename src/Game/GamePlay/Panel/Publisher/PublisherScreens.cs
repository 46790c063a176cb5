using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Purchases;

namespace GamePlay.Panel;

/// <summary>Opens the windows that the publisher's SDK asks for. Each answers however it closes.</summary>
public sealed class PublisherScreens : IPublisherScreens
{
    public string WriteDollars(decimal dollars) => LocalizationManager.WriteDollars(dollars);
    public Task<bool> Confirm(PurchaseOffer offer) => Ask<UIStoreBuy>(offer);
    public Task<bool> ShowAdvert(Action onClicked) => Ask<UIHouseAd>(onClicked);
    public void ShowPrivacy(Action? onClosed) => UIManager.Instance.OpenPanel<UIPrivacy>(onClosed!);

    /// <summary>Opens a window and waits for the answer. One that is open already belongs to somebody else: then it is no.</summary>
    static Task<bool> Ask<T>(object question) where T : UIPublisherPanel, new() =>
        !UIManager.Instance.IsPanelOpen<T>() && UIManager.Instance.OpenPanelSync<T>(question) is { } window ? window.Answered : Task.FromResult(false);
}
