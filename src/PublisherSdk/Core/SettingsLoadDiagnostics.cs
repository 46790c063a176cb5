/*
 * Turns a failed load into a status with a message, and writes it to the log. SettingsLoader asks
 * for the diagnosis when it finds no document, and logs a document that can't be parsed directly
 * as LoadFailed.
 */
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Core;

public enum SettingsLoadStatus { Ok, MissingFile, EmptyIdentifier, UnresolvableType, LoadFailed, RuntimeNotInBuild }

/// <summary>Says why a settings record isn't there.</summary>
public static class SettingsLoadDiagnostics
{
    /// <summary>A running game knows one reason only: its build has no such record.</summary>
    public static SettingsLoadStatus TryDiagnoseRuntime(Type settingsType, out string message)
    {
        ArgumentNullException.ThrowIfNull(settingsType);
        // The name is the one the loader searched for, without "Asset" at the end.
        message = SettingsLoader.GetAssetName(settingsType) +
            " settings not found in this build (not in Preloaded Assets or Resources). Rebuild the project; " +
            "settings are copied to Preloaded Assets at build time by RuntimeSettingsAssetBuildProcessor.";
        return SettingsLoadStatus.RuntimeNotInBuild;
    }

    public static void LogLoadFailure(Type settingsType, SettingsLoadStatus status, string message)
    {
        // An empty message means there is nothing to report, whatever the status.
        if (message.Length == 0) return;
        // Only a missing file is a warning; any other status is logged as an error.
        if (status == SettingsLoadStatus.MissingFile) CoreLogger.Core.Warn(message);
        else CoreLogger.Core.Error(message);
    }
}
