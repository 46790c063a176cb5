using System.Diagnostics.CodeAnalysis;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.Settings;

/// <summary>Ends the start of a module that lacks its settings, and says where they are made.</summary>
public static class SettingsLoadGuard
{
    public static void ThrowIfNull([NotNull] object? settings, Type settingsType, string projectSettingsMenuPath, string settingsDisplayName)
    {
        if (settings != null) return;
        string message = BuildMissingSettingsMessage(settingsType, projectSettingsMenuPath, settingsDisplayName);
        NorvekLogger.Build.Error(message);
        throw new InvalidOperationException(message);
    }

    public static string BuildMissingSettingsMessage(Type settingsType, string projectSettingsMenuPath, string settingsDisplayName)
    {
        SettingsLoadDiagnostics.TryDiagnoseRuntime(settingsType, out string diagnosis);
        return diagnosis.Length > 0
            ? $"{diagnosis} Configure via Project Settings > {projectSettingsMenuPath} before building."
            : $"{settingsDisplayName} missing! Check 'Project Settings > {projectSettingsMenuPath}' and review your build logs.";
    }
}
