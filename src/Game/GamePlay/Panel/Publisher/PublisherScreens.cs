using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Purchases;

namespace GamePlay.Panel;

/// <summary>Opens the windows that the publisher's SDK asks for.</summary>
public sealed class PublisherScreens : IPublisherScreens
{
    public Task<bool> Confirm(PurchaseOffer offer) => Ask<UIStoreBuy>(offer);

    /// <summary>The screen answers whenever and however it closes.</summary>
    static Task<bool> Ask<T>(object question) where T : UIPanelBase, new()
    {
        TaskCompletionSource<bool> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
        UIManager.Instance.OpenPanelSync<T>(question, answer);
        return answer.Task;
    }
}
