using Engine;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Settings;

/// <summary>For a page on which a developer chooses the backend. It counts from the next start on.</summary>
public static class NorvekDebuggerEnvironmentOverrides
{
    public static void CommitFromDebugger(NorvekEnvironment environment) => NorvekDebuggerEnvironmentSession.Commit(environment);
    public static void CommitCustomFromDebugger(string? name) => NorvekDebuggerEnvironmentSession.CommitCustom(name);
}

/// <summary>The backend that a developer has chosen on this device. The choice holds until he makes another one.</summary>
public static class NorvekDebuggerEnvironmentSession
{
    static string EnvironmentKey => "io.quelto.norvek.debugger.environment." + Application;
    static string CustomEnvironmentKey => "io.quelto.norvek.debugger.customEnvironment." + Application;
    static string Application => PlatformUtils.BundleId is { Length: > 0 } id ? id : "default";

    /// <summary>Production is what holds without a choice.</summary>
    public static void Commit(NorvekEnvironment environment)
    {
        Preferences.Delete(CustomEnvironmentKey);
        if (environment == NorvekEnvironment.Production) Preferences.Delete(EnvironmentKey);
        else Preferences.SetInt(EnvironmentKey, (int)environment);
        Preferences.Save();
    }

    public static void CommitCustom(string? name)
    {
        Preferences.Delete(EnvironmentKey);
        if (string.IsNullOrEmpty(name)) Preferences.Delete(CustomEnvironmentKey);
        else Preferences.SetText(CustomEnvironmentKey, name);
        Preferences.Save();
    }

    /// <summary>Puts the choice into the loaded settings. Call it before anybody else reads them.</summary>
    public static void ApplyPersistedEnvironmentEarly()
    {
        if (NorvekSettingsAsset.Load() is not { } settings) return;
        if (Preferences.Has(CustomEnvironmentKey))
        {
            string name = Preferences.GetText(CustomEnvironmentKey);
            if (settings.CustomEnvironments.Any(one => one.name == name)) settings.OverrideActiveCustomEnvironmentSilently(name);
            else if (name != "") Preferences.Delete(CustomEnvironmentKey); // This version's settings no longer have that backend.
        }
        else if (Preferences.Has(EnvironmentKey) && Preferences.GetInt(EnvironmentKey, -1) == (int)NorvekEnvironment.Development)
        {
            settings.OverrideActiveCustomEnvironmentSilently("");
            settings.OverrideEnvironmentSilently(NorvekEnvironment.Development);
        }
    }
}
