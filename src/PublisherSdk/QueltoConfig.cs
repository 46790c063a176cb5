using Quelto.Plimsa.Core;

namespace Quelto.Plimsa;

/// <summary>The SDK's version, as it ships with the build.</summary>
public sealed class QueltoVersion : SettingsAsset<QueltoVersion>
{
    public uint Major, Minor, Hotfix;
    public string Label = "";

    /// <summary>The build's number; below 0 it isn't part of the text.</summary>
    public int BuildNumber = -1;

    public override string ToString() =>
        $"{Major}.{Minor}.{Hotfix}{(Label.Length > 0 ? "." + Label : "")}{(BuildNumber >= 0 ? $".{BuildNumber}" : "")}";
}

public static class QueltoConfig
{
    /// <summary>The SDK's version as text; empty when the build doesn't say.</summary>
    public static string Version => QueltoVersion.Load()?.ToString() ?? "";
}
