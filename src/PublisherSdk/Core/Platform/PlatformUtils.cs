namespace Quelto.Plimsa.Core.Platform;

public enum AppPlatform { Other, Android, IOS }

/// <summary>How the program came onto this device.</summary>
public enum AppInstallMode { Unknown, Store, DeveloperBuild, Adhoc, Enterprise, Editor }

/// <summary>What program this is and where it runs.</summary>
public static class PlatformUtils
{
    /// <summary>What servers are told: they know two platforms, and a desktop speaks to them like the first.</summary>
    public const bool IS_ANDROID = true, IS_IOS = false;
    public const string PlatformString = "android";

    /// <summary>Where the program really runs.</summary>
    public static AppPlatform Platform { get; internal set; }

    /// <summary>The program's version; all its assemblies have the same.</summary>
    public static string Version { get; } = typeof(PlatformUtils).Assembly.GetName().Version!.ToString(3);
    public static string BundleId { get; internal set; } = "";
    public static AppInstallMode InstallMode { get; internal set; }
}
