using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;
using Quelto.ZIF.ContextSDK;

namespace Quelto.ZIF;

/// <summary>How the publisher's SDK starts the ad network.</summary>
static class ZifSdkInitializer
{
    public static void SetupSdk(ZifSdkInitializationMode mode, bool consent, Dictionary<string, string>? extraParameters)
    {
        ZifLogger.CustomLogger = new SdkLogger();
        ZifSdk.Initialize(mode, consent, extraParameters, LoadContextSDKConfiguration());
    }

    /// <summary>As the publisher has set it for this player, perhaps under its older name.</summary>
    internal static ZifContextSDKConfiguration LoadContextSDKConfiguration()
    {
        if (QueltoPlimsa.GetItem<ZifContextSDKConfiguration>() is { } configuration) return configuration;
        return QueltoPlimsa.GetItem<Quelto_ContextSDK.ContextSDKConfiguration>() is { } older
            ? new() { enabled = older.enabled, licenseKey = older.licenseKey, delay = older.delay }
            : new();
    }

    /// <summary>The network's lines stand among those of the SDK.</summary>
    sealed class SdkLogger : ZifLogger.ICustomLogger
    {
        static readonly LazyRef<LogCategory> Category = new LogContext("Plimsa").GetOrCreateCategory("Zif");

        public void Log(string tag, string message, ZifLogger.LogLevel level)
        {
            string line = $"{tag} {message}";
            if (level == ZifLogger.LogLevel.Error) Category.Reference.Error(line);
            else if (level == ZifLogger.LogLevel.Warning) Category.Reference.Warn(line);
            else Category.Reference.Debug(line);
        }
    }
}
