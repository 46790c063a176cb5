/*
 * Makes chosen files of the storage fail as if another program held them. The constructor listens
 * for registered services, and Watch wraps the compressed file system in Files as soon as it
 * appears. Files passes each call on, but first asks Check about deleting, reading and writing
 * text. Tests call Hold and LetGo at any time, also while the game runs.
 */
using System.Collections.Concurrent;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Files;

namespace Backend.Tests.Storage;

/// <summary>What nobody else may do with a file meanwhile.</summary>
[Flags]
enum Denied { Reading = 1, Replacing = 2, Deleting = 4 }

/// <summary>A virus scanner or a backup that holds files of the storage. To be there before the game starts.</summary>
sealed class Holder : IDisposable
{
    readonly ConcurrentDictionary<string, Denied> held = [];

    public Holder() => QueltoPlimsaServices.ServiceRegistered += Watch;

    /// <summary>
    /// By default the file can still be read, but neither replaced nor deleted. A second call for
    /// the same path takes the place of the first.
    /// </summary>
    public void Hold(string path, Denied denied = Denied.Replacing | Denied.Deleting) => held[path] = denied;
    public void LetGo() => held.Clear();
    public void Dispose() => QueltoPlimsaServices.ServiceRegistered -= Watch;

    void Watch(Type service)
    {
        // Leaves a file system alone that is wrapped already; otherwise a replacement that is
        // announced again would be wrapped without end.
        if (service == typeof(ICompressedFileSystem) && QueltoPlimsaServices.Get<ICompressedFileSystem>() is not Files and var files)
            QueltoPlimsaServices.Replace<ICompressedFileSystem>(new Files(files, this));
    }

    void Check(string path, Denied wanted)
    {
        // A path that nobody holds gives 0, which has none of the flags.
        if (held.GetValueOrDefault(path).HasFlag(wanted)) throw new IOException($"Somebody else holds {path}.");
    }

    sealed class Files(ICompressedFileSystem files, Holder holder) : ICompressedFileSystem
    {
        public bool Exists(string path) => files.Exists(path);
        public void CreateDirectory(string path) => files.CreateDirectory(path);
        public void DeleteDirectoryIfExists(string path, bool recursive) => files.DeleteDirectoryIfExists(path, recursive);

        public void Delete(string path)
        {
            holder.Check(path, Denied.Deleting);
            files.Delete(path);
        }

        public async Task<string> ReadTextAsync(string path, CancellationToken cancellationToken = default)
        {
            holder.Check(path, Denied.Reading);
            return await files.ReadTextAsync(path, cancellationToken);
        }

        public async Task WriteTextAsync(string path, string text, CompressionAlgo algorithm, bool encrypt, CancellationToken cancellationToken = default)
        {
            // Thrown before anything is written, so the old content stays whole.
            holder.Check(path, Denied.Replacing);
            await files.WriteTextAsync(path, text, algorithm, encrypt, cancellationToken);
        }
    }
}
