using Quelto.Norvek;
using Quelto.Norvek.Settings;
using Quelto.Norvek.Storage;

namespace GamePlay.Manager;

// What the developers' page tells about the account server.
public static partial class SDKManager
{
    /// <summary>Says whether the server answers, and which version it is. Without an account there is none to ask.</summary>
    public static async void TestConnection()
    {
        try
        {
            bool isReachable = await NorvekPackage.ApiService.IsServerReachableAsync();
            DLog.LogFormat("Server reachable: {0}", isReachable);
            if (isReachable) DLog.Log("Server version: " + await NorvekPackage.ApiService.GetServerVersionAsync());
        }
        catch (Exception exception) { DLog.Log("Server reachable: False " + exception.Message); }
    }

    /// <summary>Says where the game looks for its server, and how it keeps the saves there. Without an account it does neither.</summary>
    public static void CheckSetting()
    {
        if (NorvekPackage.AccountService == null)
        {
            DLog.Log("No account server");
            return;
        }
        if (NorvekSettings.Load() is { } server)
        {
            DLog.LogFormat("Environment: {0}", server.Environment);
            DLog.Log("Host: " + server.EnvironmentDefinition.host);
            DLog.LogFormat("Auto Auth: {0}", server.AutoAuth);
        }
        if (CloudStorageSettings.Load() is not { } storage) return;
        DLog.LogFormat("Auto Sync On Auth: {0}", storage.AutoSyncOnAuth);
        DLog.LogFormat("Compression: {0}", storage.Compression);
    }
}
