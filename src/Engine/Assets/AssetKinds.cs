using System.Text;
using Engine.Audio;
using Engine.Templates;

namespace Engine.Assets;

/// <summary>Makes an asset out of the bytes that the content builder stored for it.</summary>
public delegate object AssetReader(byte[] bytes, string path, AssetPackage package);

/// <summary>The kinds of assets, by the names that manifests give them.</summary>
public static class AssetKinds
{
    public const string Text = "text";
    public const string Template = "template";
    public const string Scene = "scene";

    /// <summary>Pages are too large to be read at once: <see cref="AssetPackage"/> gives them their place in the file.</summary>
    public const string Texture = "texture";

    public const string Sprite = "sprite";
    public const string Material = "material";
    public const string Skeleton = "skeleton";
    public const string Animation = "animation";
    public const string Audio = "audio";

    static readonly Dictionary<string, AssetReader> Readers = new()
    {
        [Text] = static (bytes, _, _) => new TextAsset(Encoding.UTF8.GetString(bytes)),
        [Template] = static (bytes, path, package) => TemplateReader.ReadTemplate(Encoding.UTF8.GetString(bytes), path, package),
        [Sprite] = static (bytes, _, package) => Drawing.Sprite.Read(bytes, package),
        [Material] = static (bytes, _, _) => Drawing.Material.Read(bytes),
        [Skeleton] = static (bytes, path, package) => Skeletons.SkeletonAsset.Read(bytes, path, package),
        [Animation] = static (bytes, path, package) => Engine.Animation.AnimationReader.Read(Encoding.UTF8.GetString(bytes), path, package),
        [Scene] = static (bytes, path, package) => TemplateReader.ReadScene(Encoding.UTF8.GetString(bytes), path, package),
        [Audio] = static (bytes, _, _) => AudioClip.Read(bytes),
    };

    internal static object Read(string kind, byte[] bytes, string path, AssetPackage package) =>
        Readers.TryGetValue(kind, out AssetReader? reader)
            ? reader(bytes, path, package)
            : throw new InvalidDataException($"{path}: unknown asset kind '{kind}'.");
}
