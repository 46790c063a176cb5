using System.Text.RegularExpressions;
using Boot;
using ContentBuilder.Audio;
using ContentBuilder.Pictures;
using ContentBuilder.Skeletons;
using Engine;
using Engine.Assets;
using Engine.Drawing;

namespace ContentBuilder;

/// <summary>
/// Builds the packages: every file becomes an asset under the path by which the game asks for it, pictures move onto shared
/// pages, and in the end every template and scene is loaded once as the game would load it.
/// </summary>
public sealed partial class ContentBuild(string assets, string output)
{
    readonly List<(PictureFile File, Raster Raster)> pictures = [];
    readonly List<SourceFile> sounds = [];
    readonly Dictionary<string, List<PackedAsset>> bundles = [];

    public Problems Problems { get; } = new();

    public void Run()
    {
        BuildPackage("DefaultPackage", "Bundles");
        BuildPackage("Resources", "Resources");
    }

    void BuildPackage(string package, string folder)
    {
        string root = Path.Combine(assets, folder);
        if (!Directory.Exists(root)) return;
        pictures.Clear();
        sounds.Clear();
        bundles.Clear();
        List<SourceFile> files = [.. Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(file => new SourceFile("Assets/" + Path.GetRelativePath(assets, file).Replace('\\', '/'), file))];
        foreach (SourceFile file in files) Import(file);
        PackPictures();
        RenderSounds();
        PackageWriter.Write(output, package, DateTime.UtcNow.ToString("yyyyMMddHHmmss"),
            bundles.OrderBy(bundle => bundle.Key, StringComparer.Ordinal).Select(bundle => (bundle.Key, (IReadOnlyList<PackedAsset>)bundle.Value)),
            static bytes => GameDecryption.Scramble(bytes));
        Check(package, files);
    }

    void Import(SourceFile file)
    {
        if (SkeletonFolder.Has(file))
        {
            if (file.Name == SkeletonFolder.RigFile) AddSkeleton(file);
            return;
        }
        switch (file.Extension)
        {
            case ".prefab": AddText(file.Path, AssetKinds.Template, "prefabs", file); break;
            case ".anim": AddText(file.Path, AssetKinds.Animation, "prefabs", file); break;
            case ".scene": AddText(file.WithoutExtension, AssetKinds.Scene, "scenes", file); break;
            case ".json": AddText(file.Path, AssetKinds.Text, "data", file); break;
            case ".svg": AddPicture(file); break;
            case ".sound" or ".song": sounds.Add(file); break;
            case ".md": break;
            default: Problems.Add(file.Path, 1, $"nobody knows what to do with a {file.Extension} file"); break;
        }
    }

    void Add(string path, string kind, string bundle, byte[] bytes)
    {
        if (!bundles.TryGetValue(bundle, out List<PackedAsset>? list)) bundles[bundle] = list = [];
        list.Add(new(path, kind, bytes));
    }

    void AddText(string path, string kind, string bundle, SourceFile file) => Add(path, kind, bundle, File.ReadAllBytes(file.File));

    void AddSkeleton(SourceFile rig)
    {
        if (SkeletonFolder.Read(rig.Folder, Path.GetDirectoryName(rig.File)!, Problems) is not { } skeleton) return;
        Add(rig.Folder, AssetKinds.Skeleton, "skeletons", skeleton.Asset);
        skeleton.Pictures.ForEach(AddPicture);
    }

    void AddPicture(SourceFile file)
    {
        if (PictureFile.Read(file.Path, file.File, Problems) is { } picture) AddPicture(picture);
    }

    void AddPicture(PictureFile picture)
    {
        try { pictures.Add((picture, Raster.Draw(picture.Svg, Directory.CreateDirectory(Path.Combine(output, "pictures")).FullName))); }
        catch (InvalidDataException exception) { Problems.Add(picture.Path, 1, exception.Message); }
    }

    /// <summary>Pictures of one folder group are seen together and share pages.</summary>
    void PackPictures()
    {
        foreach (var group in pictures.GroupBy(one => GroupOf(one.File.Path)))
        {
            (List<AtlasPage> pages, List<PlacedPicture> placed) = Atlas.Pack(group);
            for (int i = 0; i < pages.Count; i++) Add($"Pages/{group.Key}{i}", AssetKinds.Texture, "pages", Texture.Write(pages[i].Width, pages[i].Height, pages[i].Pixels));
            foreach (PlacedPicture picture in placed)
            {
                float width = picture.Page.Width, height = picture.Page.Height;
                byte[] bytes = Sprite.Write(
                    $"Pages/{group.Key}{pages.IndexOf(picture.Page)}",
                    new(picture.X / width, picture.Y / height, (picture.X + picture.Raster.Width) / width, (picture.Y + picture.Raster.Height) / height),
                    new(picture.Raster.Width, picture.Raster.Height), picture.File.Pivot, picture.File.Border);
                Add(Path.ChangeExtension(picture.File.Path, ".png"), AssetKinds.Sprite, "pictures", bytes);
            }
        }
    }

    void RenderSounds()
    {
        string cache = Directory.CreateDirectory(Path.Combine(output, "sounds")).FullName;
        byte[]?[] clips = [.. sounds.AsParallel().AsOrdered().Select(file => SoundFiles.Render(file, Problems, cache))];
        for (int i = 0; i < clips.Length; i++)
            if (clips[i] is { } clip) Add(sounds[i].WithoutExtension, AssetKinds.Audio, "audio", clip);
    }

    static string GroupOf(string path) => path.Split('/') switch
    {
        ["Assets", _, "Texture", var group, _, ..] => group,
        ["Assets", _, "Skeleton", ..] => "Skeleton",
        _ => "Misc",
    };

    /// <summary>Whatever the game would complain about when it loads an asset is a problem of the content.</summary>
    void Check(string name, List<SourceFile> files)
    {
        void Collect(LogLevel level, string text)
        {
            if (level != LogLevel.Error) return;
            Match place = FileAndLine().Match(text);
            if (place.Success) Problems.Add(place.Groups[1].Value, int.Parse(place.Groups[2].Value), place.Groups[3].Value);
            else Problems.Add(name, 1, text);
        }

        AssetPackage package = AssetLoader.FindOrCreate(name);
        package.Open(output, new GameDecryption());
        Log.Written += Collect;
        foreach (SourceFile file in files)
        {
            if (file.Extension == ".prefab") package.Load(file.Path);
            else if (file.Extension == ".scene") package.Load(file.WithoutExtension);
            else if (file.Extension == ".anim") package.Load(file.Path);
            else if (file.Name == SkeletonFolder.RigFile) package.Load(file.Folder);
        }
        Log.Written -= Collect;
    }

    [GeneratedRegex(@"^(.+?)\((\d+)\): (.*)$")]
    private static partial Regex FileAndLine();
}
