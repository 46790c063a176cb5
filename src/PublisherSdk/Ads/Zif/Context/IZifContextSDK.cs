namespace Quelto.ZIF.ContextSDK;

/// <summary>A library that measures what goes on around an advert. What it finds are the context signals, which the ad network gets.</summary>
interface IZifContextSDK
{
    void Initialize(string licenseKey, uint delay);

    /// <summary>Answers later, on any thread.</summary>
    void GetSignals(string trigger, string id, Action<Dictionary<string, object>> onSignals);

    Dictionary<string, object> GetLatestSignals();
}

/// <summary>Stands in where there is no such library, as on this platform: nothing is measured.</summary>
sealed class ZifContextSDKUnsupportedPlatform : IZifContextSDK
{
    public void Initialize(string licenseKey, uint delay) { }
    public void GetSignals(string trigger, string id, Action<Dictionary<string, object>> onSignals) { }
    public Dictionary<string, object> GetLatestSignals() => [];
}
