using System.Reflection;

namespace Engine.Assets;

/// <summary>The ending under which assets of a class are asked for; templates leave it out.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetExtensionAttribute(string extension) : Attribute
{
    const string Root = "Assets/Bundles/";

    public string Extension { get; } = extension;

    /// <summary>The full path of an asset that a template names by a short one.</summary>
    public static string FullPath(string path, Type type)
    {
        string full = path.StartsWith("Assets/", StringComparison.Ordinal) ? path : Root + path;
        string extension = type.GetCustomAttribute<AssetExtensionAttribute>()?.Extension ?? "";
        return full.EndsWith(extension, StringComparison.Ordinal) ? full : full + extension;
    }
}
