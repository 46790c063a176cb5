namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>What of the log is written and kept.</summary>
public interface IQueltoLogSettings
{
    LogVerbosity GetVerbosity(bool isDeveloper);
    bool EnableLogTimestamps { get; }
    bool CaptureEngineLogs { get; }
    LogFilteringSettings LogFilteringSettings { get; }
}

/// <summary>Which lines of the engine's log the SDK keeps out when it listens.</summary>
public sealed class LogFilteringSettings
{
    public bool filterEngineLogsWithVerbosity;

    /// <summary>Keeps out all lines that no module of the SDK wrote.</summary>
    public bool enable3rdPartyLogsFiltering;
    public bool enablePrefixLogFiltering;
    public List<string> logFilteringPrefixes = [];
}

/// <summary>The SDK's own settings.</summary>
public sealed class QueltoSettings : SettingsAsset<QueltoSettings>, IQueltoLogSettings
{
    /// <summary>While a debugger watches.</summary>
    public LogVerbosity logVerbosityPlayInEditor = LogVerbosity.Debug;
    public LogVerbosity logVerbosityDebug = LogVerbosity.Info;

    /// <summary>In a finished build that shows its developer tools.</summary>
    public LogVerbosity logVerbosityDevelopment = LogVerbosity.Info;
    public LogVerbosity logVerbosityRelease = LogVerbosity.Warning;
    public bool enableLogTimestamps;
    public bool captureEngineLogs;
    public LogFilteringSettings logFilteringSettings = new();

    public LogVerbosity GetVerbosity(bool isDeveloper)
    {
        if (System.Diagnostics.Debugger.IsAttached) return logVerbosityPlayInEditor;
#if DEBUG
        return logVerbosityDebug;
#else
        return isDeveloper ? logVerbosityDevelopment : logVerbosityRelease;
#endif
    }

    bool IQueltoLogSettings.EnableLogTimestamps => enableLogTimestamps;
    bool IQueltoLogSettings.CaptureEngineLogs => captureEngineLogs;
    LogFilteringSettings IQueltoLogSettings.LogFilteringSettings => logFilteringSettings;
}
