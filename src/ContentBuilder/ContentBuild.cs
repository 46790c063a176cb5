/*
 * Packs the files of each asset folder into a package, then opens the finished packages to find
 * what fails on loading. Pack sorts files by kind: texts go straight into bundles, while sounds,
 * rigs and pictures wait in lists for slower work. Skeletons add pictures of their own, so they
 * come before the pages are made. Check reads what Pack has written to the output folder and must
 * follow it. Both collect their findings in Problems.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Boot;
using Boot.Patch;
using ContentBuilder.Audio;
using ContentBuilder.Check;
using ContentBuilder.Pictures;
using ContentBuilder.Skeletons;
using Engine;
using Engine.Assets;
using Engine.Templates;

namespace ContentBuilder;

/// <summary>
/// Builds the packages: every file becomes an asset under the path by which the game asks for it, pictures move onto shared
/// pages, and in the end every template and scene is loaded once as the game would load it.
/// </summary>
public sealed partial class ContentBuild(string assets, string output)
{
    static readonly (string Package, string Folder)[] Packages = [("DefaultPackage", "Bundles"), (GameStart.BuiltIn, "Resources")];

    readonly WorkCache cache = new(Path.Combine(output, "cache"));
    /// <summary>
    /// These lists and the bundles hold the work of one package at a time; Pack empties them before
    /// the next.
    /// </summary>
    readonly List<PictureFile> pictures = [];
    readonly List<SourceFile> sounds = [], rigs = [];
    readonly Dictionary<string, List<PackedAsset>> bundles = [];

    public Problems Problems { get; } = new();

    /// <param name="missing">Pictures and sounds that nobody has made yet, for which something plain stands in.</param>
    public void Pack(IEnumerable<string> missing)
    {
        foreach ((string package, string folder) in Packages) Pack(package, folder, package == GameStart.BuiltIn ? [] : missing);
    }

    /// <summary>Whatever the game would complain about when it loads an asset is a problem of the content.</summary>
    public void Check()
    {
        foreach ((string package, string folder) in Packages) Check(package, [.. SourceFile.AllIn(assets, folder)]);
    }

    /// <summary>
    /// Import must have seen every file before the clips start, because the background task reads
    /// the list of sounds while this thread goes on.
    /// </summary>
    void Pack(string package, string folder, IEnumerable<string> missing)
    {
        pictures.Clear();
        sounds.Clear();
        rigs.Clear();
        bundles.Clear();
        foreach (SourceFile file in SourceFile.AllIn(assets, folder)) Import(file);
        if (package == GameStart.BuiltIn) AddStartTexts();
        foreach (string path in missing) StandIn(path);
        // Songs take longest: whoever has none of them left to play goes on with the pictures.
        Task<(SourceFile File, byte[]? Clip)[]> clips = Task.Run(() => sounds.InParallel(file => (file, SoundFiles.Render(file, Problems, cache))).ToArray());
        PackSkeletons();
        PackPictures(package);
        // Waits for the clips and adds them on this thread, since the bundles are a plain
        // dictionary that the steps above fill as well. A sound without a clip is left out.
        foreach ((SourceFile file, byte[]? clip) in clips.Result)
            if (clip != null) Add(file.WithoutExtension, AssetKinds.Audio, "sounds", clip);
        // The stamp is UTC to the second, and the ordinal order of bundles depends neither on the
        // culture nor on which file came first.
        PackageWriter.Write(output, package, DateTime.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture),
            bundles.OrderBy(bundle => bundle.Key, StringComparer.Ordinal).Select(bundle => (bundle.Key, (IReadOnlyList<PackedAsset>)bundle.Value)),
            static bytes => GameDecryption.Scramble(bytes));
    }

    void Import(SourceFile file)
    {
        // Comes before the switch, or the pictures of a skeleton would be packed one by one. The
        // rig file stands for its whole folder, which PackSkeletons reads later.
        if (SkeletonFolder.Has(file))
        {
            if (file.Name == SkeletonFolder.RigFile) rigs.Add(file);
            return;
        }
        switch (file.Extension)
        {
            // Some kinds keep their ending in the asset's path and others lose it. Check loads
            // them by the same paths, so a change here needs one there.
            case ".prefab" or ".asset": AddText(file.Path, AssetKinds.Template, "prefabs", file); break;
            case ".anim": AddText(file.Path, AssetKinds.Animation, "prefabs", file); break;
            case ".scene": AddText(file.WithoutExtension, AssetKinds.Scene, "scenes", file); break;
            case ".material": AddText(file.WithoutExtension, AssetKinds.Material, "data", file); break;
            case ".json": AddText(file.Path, AssetKinds.Text, "data", file); break;
            case ".svg": AddPicture(file); break;
            // Instruments are only heard in songs, which read them for themselves.
            case ".sound" when file.Folder.EndsWith("/Instrument", StringComparison.Ordinal): break;
            case ".sound" or ".song": sounds.Add(file); break;
            default: Problems.Add(file.Path, 1, $"nobody knows what to do with a {file.Extension} file"); break;
        }
    }

    /// <summary>
    /// Copies only the language rows that StartTexts asks for, with their contents unchanged.
    /// Without the table nothing is added.
    /// </summary>
    void AddStartTexts()
    {
        string table = Path.Combine(assets, "Bundles", "ExcelData", "ExcelLanguageData.json");
        if (!File.Exists(table)) return;
        Dictionary<string, JsonElement> rows = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(SourceFile.ReadText(table))!;
        Add(StartTexts.Path, AssetKinds.Text, "data", JsonSerializer.SerializeToUtf8Bytes(rows.Where(static row => StartTexts.Has(row.Key)).ToDictionary()));
    }

    /// <summary>
    /// The folder in the path decides the kind, and any other path gets nothing. A picture joins
    /// the list to be put on pages with the rest; a sound goes into its bundle at once, under the
    /// path as given.
    /// </summary>
    void StandIn(string path)
    {
        if (path.Contains("/Texture/")) pictures.Add(Placeholders.Picture(path));
        else if (path.Contains("/Audio/")) Add(path, AssetKinds.Audio, "sounds", Placeholders.Sound());
    }

    void Add(string path, string kind, string bundle, byte[] bytes) => Add(new(path, kind, bytes), bundle);

    void Add(PackedAsset asset, string bundle)
    {
        // A bundle begins with its first asset, so none is written empty.
        if (!bundles.TryGetValue(bundle, out List<PackedAsset>? list)) bundles[bundle] = list = [];
        list.Add(asset);
    }

    void AddText(string path, string kind, string bundle, SourceFile file) => Add(path, kind, bundle, SourceFile.ReadText(file.File));

    void AddPicture(SourceFile file)
    {
        if (PictureFile.Read(file.Path, file.File, Problems) is { } picture) pictures.Add(picture);
    }

    void PackSkeletons()
    {
        // Reading runs in parallel, but the shared lists are filled only in this loop. A skeleton
        // that gives null adds neither asset nor pictures.
        foreach ((SourceFile rig, (List<PictureFile> Pictures, byte[] Asset)? skeleton) in rigs.InParallel(Read))
        {
            if (skeleton is not { } read) continue;
            Add(rig.Folder, AssetKinds.Skeleton, "skeletons", read.Asset);
            pictures.AddRange(read.Pictures);
        }

        (SourceFile, (List<PictureFile>, byte[])?) Read(SourceFile rig) => (rig, SkeletonFolder.Read(rig.Folder, Path.GetDirectoryName(rig.File)!, Problems, cache));
    }

    /// <summary>Pictures of one folder group are seen together and share pages.</summary>
    void PackPictures(string package)
    {
        PicturePages pages = new(package, cache, Problems);
        foreach (IGrouping<string, PictureFile> group in pictures.GroupBy(static picture => GroupOf(picture.Path)))
            foreach (PackedAsset asset in pages.Pack(group.Key, [.. group])) Add(asset, asset.Kind == AssetKinds.Texture ? "pages" : "pictures");
    }

    /// <summary>
    /// Assets/Bundles/Texture/Icon/a.svg belongs to Icon. A picture directly in Texture has no
    /// folder for a group and falls to Misc.
    /// </summary>
    static string GroupOf(string path) => path.Split('/') switch
    {
        ["Assets", _, "Texture", var group, _, ..] => group,
        ["Assets", _, "Skeleton", ..] => "Skeleton",
        _ => "Misc",
    };

    /// <summary>
    /// Counts the broken files instead of stopping at the first, because IsBroken also reports each
    /// one. A single broken file keeps the package from being opened.
    /// </summary>
    void Check(string name, List<SourceFile> files)
    {
        // Whatever uses a broken template would look wrong, too, and hide it.
        if (files.Count(IsBroken) > 0) return;

        void Collect(LogLevel level, string text)
        {
            if (level != LogLevel.Error) return;
            Match place = FileAndLine().Match(text);
            if (place.Success) Problems.Add(FileOf(place.Groups[1].Value), int.Parse(place.Groups[2].Value), place.Groups[3].Value);
            else Problems.Add(name, 1, text);
        }

        // The game knows some of them without the ending.
        string FileOf(string path) => files.Find(file => file.WithoutExtension == path)?.Path ?? path;

        AssetPackage package = AssetLoader.FindOrCreate(name);
        package.Open(output, new GameDecryption());
        // Must come before the first load, or its errors would be missed. The event outlives this
        // call, so the handler is taken off at the end; otherwise errors of the next package would
        // be collected twice.
        Log.Written += Collect;
        // Filled before the templates are loaded, since AnimationCheck needs the file of each
        // animation.
        Dictionary<object, SourceFile> animations = [];
        foreach (SourceFile file in files.Where(file => file.Extension == ".anim"))
            if (package.Load(file.Path).Asset is { } animation) animations[animation] = file;
        foreach (SourceFile file in files)
        {
            if (file.Extension is ".prefab" or ".asset")
            {
                if (package.Load(file.Path).Asset is not Template template) continue;
                new ViewCheck(file.Path, File.ReadAllText(file.File), Problems).Run(template);
                AnimationCheck.Run(template, file.Path, animations, Problems);
            }
            else if (file.Extension is ".scene" or ".material") package.Load(file.WithoutExtension);
            else if (file.Name == SkeletonFolder.RigFile) package.Load(file.Folder);
        }
        Log.Written -= Collect;
    }

    /// <summary>
    /// Reports the mistake as well as answering, so calling it twice for a file would report it
    /// twice. Other kinds of files count as whole.
    /// </summary>
    bool IsBroken(SourceFile file)
    {
        if (file.Extension is not (".prefab" or ".asset" or ".anim" or ".scene") || Markup.FindMistake(file.File) is not { } mistake) return false;
        Problems.Add(file.Path, mistake.LineNumber, mistake.Message);
        return true;
    }

    /// <summary>
    /// The path ends at the first number in brackets that a colon and a space follow. A message
    /// with a line break inside doesn't match.
    /// </summary>
    [GeneratedRegex(@"^(.+?)\((\d+)\): (.*)$")]
    private static partial Regex FileAndLine();
}
