/*
 * Turns each event of an advert into a request for signals, with the trigger that belongs to it
 * and the advert's id. The constructor starts ZifContextSDK; if that refuses the configuration,
 * requests do nothing and GetLatestSignals gives an empty dictionary.
 */
using Quelto.ZIF.ContextSDK;
using static Quelto.ZIF.ContextSDK.ZifContextSDKTriggerNames;

namespace Quelto.ZIF.Internal;

/// <summary>Asks for new context signals, which say what goes on around an advert, at each moment of its life.</summary>
sealed class ZifContextSDKSignalsCollector
{
    readonly ZifContextSDK _contextSDK = new();

    public ZifContextSDKSignalsCollector(ZifContextSDKConfiguration configuration) => _contextSDK.Initialize(configuration);

    public Dictionary<string, object> GetLatestSignals() => _contextSDK.GetLatestSignals();

    public void OnAdLoadRequestEvent(string? id) => Refresh(TriggerADLoadRequest, id);
    public void OnAdLoadedEvent(string? id) => Refresh(TriggerADLoaded, id);
    public void OnAdShownEvent(string? id) => Refresh(TriggerADShown, id);
    public void OnAdShowFailedEvent(string? id) => Refresh(TriggerADShowFailed, id);
    public void OnAdClickedEvent(string? id) => Refresh(TriggerADClicked, id);

    public void OnAdClosedEvent(string? id)
    {
        Refresh(TriggerADClosed, id);
        // With the advert gone, the signals are also asked for the next bid, which belongs to no
        // advert yet.
        Refresh(TriggerBeforeBidRequest, Unknown);
    }

    void Refresh(string trigger, string? id) => _contextSDK.RefreshSignal(trigger, id ?? Unknown);
}
