namespace Quelto.ZIF.ContextSDK;

/// <summary>A library that measures what happens around an advert.</summary>
interface IZifContextSDK
{
    void Initialize(string licenseKey, uint delay);

    /// <summary>Answers later, on any thread.</summary>
    void GetSignals(string trigger, string id, Action<Dictionary<string, object>> onSignals);

    Dictionary<string, object> GetLatestSignals();
}

/// <summary>There is none for this platform: nothing is measured.</summary>
sealed class ZifContextSDKUnsupportedPlatform : IZifContextSDK
{
    public void Initialize(string licenseKey, uint delay) { }
    public void GetSignals(string trigger, string id, Action<Dictionary<string, object>> onSignals) { }
    public Dictionary<string, object> GetLatestSignals() => [];
}
