using Engine.Animation;
using Engine.Templates;

namespace Engine.Assets;

/// <summary>
/// A set of assets in bundle files, found by path. Loads are counted: an asset stays until every handle is released and
/// <see cref="UnloadUnused"/> has swept.
/// </summary>
public sealed class AssetPackage : ITemplateSource
{
    readonly Dictionary<string, ManifestEntry> entries = new(StringComparer.Ordinal);
    readonly Dictionary<string, Held> loaded = new(StringComparer.Ordinal);
    readonly HashSet<string> reading = new(StringComparer.Ordinal);
    readonly List<Stream> bundles = [];
    readonly List<BundleFile> files = [];
    IBundleReader reader = null!;
    Task? verification;

    internal AssetPackage(string name) => Name = name;

    public string Name { get; }
    public string Version { get; private set; } = "";

    /// <summary>True once the manifest is read and every bundle stands there in full length.</summary>
    public bool IsReady { get; private set; }

    /// <summary>True once <see cref="Verify"/> has found nothing wrong.</summary>
    public bool IsVerified => verification is { IsCompletedSuccessfully: true };

    /// <summary>Opens the package. What is missing or cut off is thrown as one clear message.</summary>
    public void Open(string folder, IBundleReader reader)
    {
        string file = Path.Combine(folder, Manifest.FileName(Name));
        if (!File.Exists(file))
            throw new BrokenPackageException(Manifest.FileName(Name), $"The package {Name} has no manifest at {file}. Build the content first.");
        Open(Manifest.Read(file), bundle => Path.Combine(folder, bundle.File), reader);
    }

    /// <summary>Opens what a manifest lists, wherever its bundles lie.</summary>
    public void Open(Manifest manifest, Func<ManifestBundle, string> find, IBundleReader reader)
    {
        Close();
        this.reader = reader;
        foreach (ManifestBundle bundle in manifest.Bundles)
        {
            FileInfo info = new(find(bundle));
            if (!info.Exists) throw new BrokenPackageException(bundle.File, $"The package {Name} lacks its bundle {bundle.File}.");
            if (info.Length != bundle.Length)
                throw new BrokenPackageException(bundle.File,
                    $"The bundle {bundle.File} of the package {Name} has {info.Length} bytes instead of {bundle.Length}: it is damaged or cut off.");
            files.Add(new(info.FullName, bundle.Checksum));
            bundles.Add(reader.Open(files[^1]));
        }
        foreach (ManifestEntry entry in manifest.Entries) entries[entry.Path] = entry;
        Version = manifest.Version;
        IsReady = true;
    }

    /// <summary>Reads all bundles once, beside the game, and throws when the bytes of one aren't those that were written.</summary>
    public Task Verify()
    {
        BundleFile[] all = [.. files];
        return verification = Task.Run(() => Array.ForEach(all, static file =>
        {
            string name = Path.GetFileName(file.Path);
            if (!file.IsWhole()) throw new BrokenPackageException(name, $"{name} is damaged.");
        }));
    }

    public bool Has(string path) => entries.ContainsKey(path);

    /// <summary>Loads within the call. The handle of a failed load says so.</summary>
    public AssetHandle Load(string path)
    {
        AssetHandle handle = new(this, path);
        handle.Finish(Take(path));
        return handle;
    }

    /// <summary>Loads by the end of this frame, in the order of the requests.</summary>
    public AssetHandle LoadAsync(string path)
    {
        AssetHandle handle = new(this, path);
        AssetLoader.Enqueue(() => handle.Finish(Take(path)));
        return handle;
    }

    /// <summary>Loads a scene by path and adds it to the running game.</summary>
    public SceneLoad LoadScene(string path, SceneMode mode) =>
        Scenes.Load(Take(path) as SceneAsset ?? throw new FileNotFoundException($"The package {Name} has no scene {path}."), mode);

    /// <summary>Forgets every asset that no handle holds.</summary>
    public void UnloadUnused()
    {
        foreach ((string path, Held held) in loaded)
            if (held.Count <= 0) loaded.Remove(path);
    }

    // What a template names stays loaded for as long as the package is open.
    Template? ITemplateSource.FindTemplate(string path) => Take(path) as Template;
    EngineObject? ITemplateSource.FindAsset(string path, Type type) => Take(path) is EngineObject asset && type.IsInstanceOfType(asset) ? asset : null;
    void ITemplateSource.Report(TemplateProblem problem) => Log.Error(problem.ToString());

    /// <summary>The asset itself, counted for whoever asks; null when it is missing or broken.</summary>
    internal object? Take(string path)
    {
        if (!loaded.TryGetValue(path, out Held? held))
        {
            if (!reading.Add(path))
            {
                Log.Error($"{path} stands inside itself.");
                return null;
            }
            object? asset = Read(path);
            reading.Remove(path);
            if (asset == null) return null;
            loaded[path] = held = new(asset);
        }
        held.Count++;
        return held.Asset;
    }

    internal void Release(string path)
    {
        if (loaded.TryGetValue(path, out Held? held)) held.Count--;
    }

    /// <summary>Lets go of all assets and files. What is still shown of them stays.</summary>
    public void Close()
    {
        foreach (Held held in loaded.Values) (held.Asset as Drawing.Texture)?.Release();
        foreach (Stream bundle in bundles) bundle.Dispose();
        bundles.Clear();
        files.Clear();
        verification = null;
        entries.Clear();
        loaded.Clear();
        IsReady = false;
    }

    object? Read(string path)
    {
        // "Card.anim#run": one state of an animation.
        if (path.IndexOf('#') is > 0 and int mark) return (Take(path[..mark]) as AnimationFile)?.Find(path[(mark + 1)..]);
        if (!entries.TryGetValue(path, out ManifestEntry entry)) return null;
        try
        {
            object asset = entry.Kind == AssetKinds.Texture ? ReadPage(entry) : AssetKinds.Read(entry.Kind, ReadBytes(entry), path, this);
            if (asset is EngineObject named && named.Name == "") named.Name = Path.GetFileNameWithoutExtension(path);
            return asset;
        }
        catch (Exception exception)
        {
            Log.Error($"{path} could not be read: {exception.Message}");
            return null;
        }
    }

    byte[] ReadBytes(ManifestEntry entry)
    {
        byte[] bytes = new byte[entry.Length];
        Stream bundle = bundles[entry.Bundle];
        bundle.Position = entry.Offset;
        bundle.ReadExactly(bytes);
        return bytes;
    }

    Drawing.Texture ReadPage(ManifestEntry entry)
    {
        (IBundleReader open, BundleFile file) = (reader, files[entry.Bundle]);
        return Drawing.Texture.Read(() =>
        {
            Stream page = open.Open(file);
            page.Position = entry.Offset;
            return page;
        });
    }

    sealed class Held(object asset)
    {
        public object Asset { get; } = asset;
        public int Count;
    }
}
