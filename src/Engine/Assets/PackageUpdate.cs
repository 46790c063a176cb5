using System.Text;

namespace Engine.Assets;

/// <summary>Gives a file of the content server, or throws.</summary>
public delegate Task<Stream> OpenRemote(string file, CancellationToken stop);

/// <summary>
/// Brings a package to what its content server has. Fetched bundles lie in a folder of their own, named by their checksums, so that
/// the old ones serve until all new ones are there. Nothing is trusted for being there: a damaged file is fetched anew. A new version is
/// on trial until the game has started with it; when that never happens, the next start knows.
/// </summary>
public sealed class PackageUpdate
{
    /// <summary>The most bytes that a version's name has. Whatever is longer is something else.</summary>
    const int LongestVersion = 256;

    /// <summary>The most bytes that a manifest has. Whatever is longer is something else.</summary>
    const int LongestManifest = 16 << 20;

    readonly string package, shipped, kept, installed = "", failed = "";
    readonly OpenRemote open;

    /// <summary>The bundles that lie where the game was installed, as far as they are whole.</summary>
    readonly HashSet<ManifestBundle> cameWithGame = [];

    /// <param name="package">The package's name.</param>
    /// <param name="shipped">The folder with the files that came with the game.</param>
    /// <param name="kept">The folder for fetched ones.</param>
    /// <param name="open">Asks the server.</param>
    public PackageUpdate(string package, string shipped, string kept, OpenRemote open)
    {
        (this.package, this.shipped, this.kept, this.open) = (package, shipped, kept, open);
        try
        {
            Manifest own = Manifest.Read(Path.Combine(shipped, Manifest.FileName(package)));
            cameWithGame.UnionWith(own.Bundles);
            installed = own.Version;
        }
        catch (Exception exception) { Log.Warning(exception.Message); }
        failed = ReadVersion(TriedManifest);
    }

    /// <summary>What the package will be, once that is known.</summary>
    public Manifest? Manifest { get; private set; }

    /// <summary>Belongs to the installed content: a newer game brings newer content than what an older one has fetched.</summary>
    string KeptManifest => Path.Combine(kept, Manifest.FileName($"{package}.{installed}"));
    string NewManifest => KeptManifest + ".new";

    /// <summary>The manifest of a version on trial.</summary>
    string TriedManifest => KeptManifest + ".tried";

    /// <summary>Asks for no more than the manifest's first line.</summary>
    public async Task<string> RequestVersionAsync(CancellationToken stop)
    {
        string file = Manifest.FileName(package);
        using Stream remote = await open(file, stop);
        byte[] start = new byte[LongestVersion];
        int length = await remote.ReadAtLeastAsync(start, start.Length, false, stop);
        return Manifest.ReadVersion(Encoding.UTF8.GetString(start, 0, length).Split('\n')[0].TrimEnd('\r'), file);
    }

    /// <summary>The server still has what was made for an older game. Versions are times, the latest last.</summary>
    public bool IsOutdated(string version) => string.CompareOrdinal(version, installed) < 0;

    /// <summary>The version is on trial: the game hasn't started with it yet.</summary>
    public bool IsNew => Manifest!.Version == ReadVersion(TriedManifest);

    /// <summary>An earlier start put this version on trial, and never came to its end.</summary>
    public bool HasFailed(string version) => failed == version;

    public async Task TakeManifestAsync(string version, CancellationToken stop)
    {
        Directory.CreateDirectory(kept);
        using (Stream remote = await open(Manifest.FileName(package), stop))
        using (FileStream local = File.Create(NewManifest))
        {
            byte[] piece = new byte[81920];
            while (await remote.ReadAsync(piece, stop) is > 0 and int length)
            {
                if (local.Length + length > LongestManifest) throw new InvalidDataException("The server sends a manifest without end.");
                await local.WriteAsync(piece.AsMemory(0, length), stop);
            }
        }
        Manifest manifest = Manifest.Read(NewManifest);
        if (manifest.Version != version) throw new InvalidDataException($"The server has content {manifest.Version} instead of {version}.");
        Manifest = manifest;
    }

    /// <summary>Reads all files that are here through, beside the game, and gives what fetches the others.</summary>
    public Task<PackageDownloader> CreateDownloaderAsync(int parallel, int retries) =>
        Task.Run(() => new PackageDownloader([.. Manifest!.Bundles.Where(bundle => !IsHere(bundle))], open, Find, parallel, retries));

    /// <summary>Where a bundle lies, or will.</summary>
    public string Find(ManifestBundle bundle) => cameWithGame.Contains(bundle) ? Path.Combine(shipped, bundle.File) : Path.Combine(kept, bundle.Checksum);

    /// <summary>Begins the trial: the game is about to start with this version.</summary>
    public void Try()
    {
        Move(NewManifest, Manifest!.Version == ReadVersion(KeptManifest) ? KeptManifest : TriedManifest);
        BeginTry();
    }

    /// <summary>What has gone wrong until now had nothing to do with the content: the trial begins anew.</summary>
    public void Excuse()
    {
        EndTry();
        if (IsNew) BeginTry();
    }

    /// <summary>Ends the trial, since the game has started: from now on this version is what the player has, server or not.</summary>
    public void Keep()
    {
        EndTry();
        if (IsNew) Move(TriedManifest, KeptManifest);
    }

    /// <summary>Does without the server: takes the last version that was kept, or else what came with the game. Throws when neither is whole.</summary>
    public Task TakeLastAsync() => Task.Run(() =>
    {
        try
        {
            File.Delete(NewManifest);
            Manifest = ReadWhole(KeptManifest);
        }
        catch (Exception) { Manifest = ReadWhole(Path.Combine(shipped, Manifest.FileName(package))); }
    });

    /// <summary>After an error the trial's manifest stays where it is, also when the player ends the game: the next start finds it there.</summary>
    void FailAfterError(LogLevel level, string text)
    {
        if (level == LogLevel.Error) EndTry();
    }

    /// <summary>The player has ended the game before it had started, and nothing was wrong: the version comes on trial once more.</summary>
    void TakeBack()
    {
        EndTry();
        if (IsNew) Move(TriedManifest, NewManifest);
    }

    void BeginTry()
    {
        Log.Written += FailAfterError;
        App.Quitting += TakeBack;
    }

    void EndTry()
    {
        Log.Written -= FailAfterError;
        App.Quitting -= TakeBack;
    }

    /// <summary>Removes fetched bundles that belong neither to the package nor to what the player can go back to.</summary>
    public void ClearUnused()
    {
        HashSet<string> used = [.. Manifest!.Bundles.Select(Find), KeptManifest, NewManifest];
        if (File.Exists(KeptManifest)) used.UnionWith(Manifest.Read(KeptManifest).Bundles.Select(Find));
        foreach (string file in Directory.EnumerateFiles(kept))
            if (!used.Contains(file)) File.Delete(file);
    }

    static void Move(string from, string to)
    {
        try { if (File.Exists(from)) File.Move(from, to, true); }
        catch (Exception exception) { Log.Warning(exception.Message); }
    }

    static string ReadVersion(string manifest)
    {
        try { return File.Exists(manifest) ? Manifest.Read(manifest).Version : ""; }
        catch (Exception exception)
        {
            Log.Warning(exception.Message);
            return "";
        }
    }

    Manifest ReadWhole(string file)
    {
        Manifest manifest = Manifest.Read(file);
        foreach (ManifestBundle bundle in manifest.Bundles)
            if (!IsHere(bundle)) throw new BrokenPackageException(bundle.File, $"{bundle.File} is missing or damaged.");
        return manifest;
    }

    /// <summary>A bundle that came with the game and is damaged counts from then on as one that has to be fetched.</summary>
    bool IsHere(ManifestBundle bundle) => IsWhole(bundle) || cameWithGame.Remove(bundle) && IsWhole(bundle);

    bool IsWhole(ManifestBundle bundle)
    {
        FileInfo file = new(Find(bundle));
        if (!file.Exists) return false;
        try
        {
            if (file.Length == bundle.Length && new BundleFile(file.FullName, bundle.Checksum).IsWhole()) return true;
            Log.Warning($"{file.FullName} is damaged.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { Log.Warning(exception.Message); }
        return false;
    }
}
