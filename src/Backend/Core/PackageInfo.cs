using System.Reflection;

namespace Quelto.Norvek;

/// <summary>What this package is called and from what it was built.</summary>
public static class PackageInfo
{
    public const string Name = "io.quelto.norvek", DisplayName = "Quelto Norvek", BuildBranch = "release/v0.8.X", VersionRaw = "0.8.9";

    /// <summary>The commit; empty in a build that doesn't know it.</summary>
    public static string BuildHash { get; } =
        typeof(PackageInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+').ElementAtOrDefault(1) ?? "";

    public static Version Version { get; } = new(VersionRaw);
}
