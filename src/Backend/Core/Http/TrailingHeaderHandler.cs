using System.Net.Http.Headers;

namespace Quelto.Norvek;

/// <summary>One header with all its values.</summary>
public readonly record struct HeaderSnapshotEntry(string Key, string[] Values);

/// <summary>
/// Copies the headers that follow a response's body into the request's options, for code that can't read them from the response. Those of a gRPC call come
/// after this handler is done, and the gRPC client reads them itself.
/// </summary>
public sealed class TrailingHeaderHandler(HttpMessageHandler inner) : DelegatingHandler(inner)
{
    public const string ResponseTrailersKey = "__ResponseTrailers";
    const int DefaultMaxSnapshotAttempts = 10, MaxRetryDelayMs = 8;

    static readonly HttpRequestOptionsKey<HttpHeaders> Trailers = new(ResponseTrailersKey);

    public static int MaxSnapshotAttempts { get; set; } = DefaultMaxSnapshotAttempts;
    public static Func<int, CancellationToken, Task> DelayBeforeRetryAsync { get; set; } = DefaultDelay;
    public static Func<HttpHeaders, List<HeaderSnapshotEntry>> SnapshotHeadersFunc { get; set; } = SnapshotHeaders;

    /// <summary>The headers can still come in while they are read, which then fails: a short wait helps.</summary>
    public static async Task<List<HeaderSnapshotEntry>> TrySnapshotHeadersAsync(HttpHeaders source, CancellationToken cancellationToken)
    {
        for (int attempt = 0; attempt < MaxSnapshotAttempts; attempt++)
        {
            try { return SnapshotHeadersFunc(source); }
            catch (Exception exception) when (exception is not OperationCanceledException) { }
            if (attempt < MaxSnapshotAttempts - 1) await DelayBeforeRetryAsync(attempt, cancellationToken).ConfigureAwait(false);
        }
        NorvekLogger.Server.Warn($"Failed to snapshot trailing headers after {MaxSnapshotAttempts} attempts " +
            "(collection was modified during enumeration). gRPC may fail without grpc-status trailer.");
        return [];
    }

    public static List<HeaderSnapshotEntry> SnapshotHeaders(HttpHeaders source) =>
        [.. source.Select(static header => new HeaderSnapshotEntry(header.Key, [.. header.Value]))];

    public static void ApplySnapshot(HttpHeaders target, List<HeaderSnapshotEntry> snapshot)
    {
        foreach (HeaderSnapshotEntry entry in snapshot) target.TryAddWithoutValidation(entry.Key, entry.Values);
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        HttpResponseMessage response = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        if (request.Options.TryGetValue(Trailers, out _)) return response;
        List<HeaderSnapshotEntry> snapshot = await TrySnapshotHeadersAsync(response.TrailingHeaders, cancellationToken).ConfigureAwait(false);
        if (snapshot.Count == 0) return response;
        BridgeHeaders trailers = new();
        ApplySnapshot(trailers, snapshot);
        request.Options.Set(Trailers, trailers);
        return response;
    }

    /// <summary>1, 2, 4 and then always 8 ms.</summary>
    static Task DefaultDelay(int attempt, CancellationToken cancellationToken) => Task.Delay(Math.Min(1 << attempt, MaxRetryDelayMs), cancellationToken);

    sealed class BridgeHeaders : HttpHeaders;
}
