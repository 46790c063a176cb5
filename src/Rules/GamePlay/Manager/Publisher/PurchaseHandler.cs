/*
 * Passes the store's answers on to SDKManager, whose Init registers an instance. It keeps no
 * state: a completed purchase is delivered, saved and released from waiting in
 * SDKManager.OnPurchaseComplete, while failure and deferral end the waiting here.
 */
using Quelto.Plimsa.Purchases;

namespace GamePlay.Manager;

/// <summary>Hears from the store. Whatever it says, nobody waits behind a closed screen afterwards.</summary>
public sealed class PurchaseHandler : IPurchaseDelegate
{
    public void OnInitializeSuccess() => DLog.Log("OnInitializeSuccess");

    public void OnInitializeFailure(QueltoInitializationFailureReason reason) => DLog.LogFormat("OnInitializeFailure,{0}", reason);

    public bool OnPurchaseComplete(ProductReceivedInfo product)
    {
        DLog.Log("OnPurchaseComplete," + product.ProductId);
        // False when no handler knew the product, delivery threw or saving is failing.
        return SDKManager.OnPurchaseComplete(product);
    }

    public void OnPurchaseFailure(QueltoPurchaseFailureReason reason, ProductReceivedInfo? product, string description)
    {
        DLog.LogFormat("OnPurchaseFailure,{0},{1},{2}", product?.ProductId, reason, description);
        SDKManager.StopWaiting();
        Notice.Say(Utils.GetLanguage("noIap"));
    }

    /// <summary>The payment may take days.</summary>
    public void OnPurchaseDeferred(ProductReceivedInfo product) => SDKManager.StopWaiting();
}
