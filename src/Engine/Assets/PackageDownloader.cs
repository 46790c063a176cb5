using System.Security.Cryptography;

namespace Engine.Assets;

/// <summary>Fetches bundles, several at a time. A bundle is in its place only when it is whole.</summary>
/// <param name="bundles">What is to be fetched.</param>
/// <param name="place">Where a bundle goes.</param>
/// <param name="parallel">How many at once.</param>
/// <param name="retries">How often each is tried again.</param>
public sealed class PackageDownloader(ManifestBundle[] bundles, OpenRemote open, Func<ManifestBundle, string> place, int parallel, int retries)
{
    static readonly TimeSpan Silence = TimeSpan.FromSeconds(60);

    int count;
    long bytes;

    public int TotalCount => bundles.Length;
    public long TotalBytes => bundles.Sum(static bundle => bundle.Length);

    /// <summary>How many have arrived.</summary>
    public int Count => count;
    public long Bytes => Interlocked.Read(ref bytes);

    /// <summary>Throws the first failure that outlasted its retries.</summary>
    public Task RunAsync(CancellationToken end) =>
        Parallel.ForEachAsync(bundles, new ParallelOptions { MaxDegreeOfParallelism = parallel, CancellationToken = end }, TryAsync);

    async ValueTask TryAsync(ManifestBundle bundle, CancellationToken stop)
    {
        for (int tries = 0; ; tries++)
        {
            try
            {
                await FetchAsync(bundle, stop);
                Interlocked.Increment(ref count);
                return;
            }
            catch (Exception exception) when (exception is IOException or HttpRequestException or InvalidDataException or OperationCanceledException
                && !stop.IsCancellationRequested)
            {
                if (tries == retries) throw new DownloadException(bundle.File, exception);
            }
        }
    }

    async Task FetchAsync(ManifestBundle bundle, CancellationToken stop)
    {
        string part = place(bundle) + ".part";
        using CancellationTokenSource silence = CancellationTokenSource.CreateLinkedTokenSource(stop);
        silence.CancelAfter(Silence);
        long got = 0;
        try
        {
            using (IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256))
            using (Stream remote = await open(bundle.File, silence.Token))
            using (FileStream local = File.Create(part))
            {
                byte[] piece = new byte[81920];
                while (await remote.ReadAsync(piece, silence.Token) is > 0 and int length)
                {
                    silence.CancelAfter(Silence);
                    hash.AppendData(piece, 0, length);
                    await local.WriteAsync(piece.AsMemory(0, length), silence.Token);
                    got += length;
                    Interlocked.Add(ref bytes, length);
                    if (got > bundle.Length) break;
                }
                if (got != bundle.Length || PackageWriter.Shorten(hash.GetHashAndReset()) != bundle.Checksum)
                    throw new InvalidDataException($"{bundle.File} arrived damaged.");
            }
            File.Move(part, place(bundle), true);
        }
        catch
        {
            Interlocked.Add(ref bytes, -got);
            // Nobody goes on with it, and on a full disk the player's saves need the room.
            File.Delete(part);
            throw;
        }
    }
}

/// <summary>A file that didn't come, however often it was asked for.</summary>
public sealed class DownloadException(string file, Exception reason) : Exception($"{file}: {reason.Message}", reason)
{
    public string File { get; } = file;
}
