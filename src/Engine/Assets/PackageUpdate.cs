namespace Engine.Assets;

/// <summary>Gives a file of the content server, or throws.</summary>
public delegate Task<Stream> OpenRemote(string file, CancellationToken stop);

/// <summary>
/// Brings a package to what its content server has. Fetched bundles lie in a folder of their own, named by their checksums, so that
/// the old ones serve until all new ones are there.
/// </summary>
/// <param name="package">The package's name.</param>
/// <param name="shipped">The folder with the files that came with the game.</param>
/// <param name="kept">The folder for fetched ones.</param>
public sealed class PackageUpdate(string package, string shipped, string kept, OpenRemote open)
{
    readonly HashSet<ManifestBundle> cameWithGame = [.. Manifest.Read(Path.Combine(shipped, Manifest.FileName(package))).Bundles];

    /// <summary>What the server has, once it has been taken.</summary>
    public Manifest? Manifest { get; private set; }

    /// <summary>Asks for no more than the manifest's first line.</summary>
    public async Task<string> RequestVersionAsync(CancellationToken stop)
    {
        string file = Manifest.FileName(package);
        using StreamReader reader = new(await open(file, stop));
        return Manifest.ReadVersion(await reader.ReadLineAsync(stop) ?? "", file);
    }

    public async Task TakeManifestAsync(string version, CancellationToken stop)
    {
        Directory.CreateDirectory(kept);
        string file = Path.Combine(kept, Manifest.FileName(package));
        using (Stream remote = await open(Manifest.FileName(package), stop))
        using (FileStream local = File.Create(file))
            await remote.CopyToAsync(local, stop);
        Manifest manifest = Manifest.Read(file);
        if (manifest.Version != version) throw new InvalidDataException($"The server has content {manifest.Version} instead of {version}.");
        Manifest = manifest;
    }

    /// <summary>Fetches the bundles that are neither shipped nor kept.</summary>
    public PackageDownloader CreateDownloader(int parallel, int retries) =>
        new([.. Manifest!.Bundles.Where(bundle => !File.Exists(Find(bundle)))], open, Find, parallel, retries);

    /// <summary>Where a bundle lies, or will.</summary>
    public string Find(ManifestBundle bundle) => cameWithGame.Contains(bundle) ? Path.Combine(shipped, bundle.File) : Path.Combine(kept, bundle.Checksum);

    /// <summary>Removes fetched bundles of which the package knows nothing any more.</summary>
    public void ClearUnused()
    {
        HashSet<string> used = [.. Manifest!.Bundles.Select(Find), Path.Combine(kept, Manifest.FileName(package))];
        foreach (string file in Directory.EnumerateFiles(kept))
            if (!used.Contains(file)) File.Delete(file);
    }
}
