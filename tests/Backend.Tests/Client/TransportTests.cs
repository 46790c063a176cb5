using System.Net.Http.Headers;
using Engine;
using Quelto.Norvek;

namespace Backend.Tests.Client;

/// <summary>The handlers below the gRPC client, with answers that are made up.</summary>
public sealed class TransportTests : IDisposable
{
    readonly SdkWorld world = new();
    readonly List<int> waits = [];

    public TransportTests() => TrailingHeaderHandler.DelayBeforeRetryAsync = (attempt, _) =>
    {
        waits.Add(attempt);
        return Task.CompletedTask;
    };

    public void Dispose()
    {
        TrailingHeaderHandler.SnapshotHeadersFunc = TrailingHeaderHandler.SnapshotHeaders;
        world.Dispose();
    }

    [Fact]
    public void What_follows_a_response_is_copied_to_its_request()
    {
        HttpHeaders trailers = Ask(new() { TrailingHeaders = { { "grpc-status", "0" }, { "grpc-message", ["a", "b"] } } })!;
        Assert.Equal(["0", "a", "b"], [.. trailers.GetValues("grpc-status"), .. trailers.GetValues("grpc-message")]);
        Assert.Null(Ask(new()));
    }

    [Fact]
    public void Headers_that_cannot_be_read_are_given_up_with_a_warning()
    {
        TrailingHeaderHandler.SnapshotHeadersFunc = _ => throw new InvalidOperationException("Collection was modified.");
        Assert.Null(Ask(new() { TrailingHeaders = { { "grpc-status", "0" } } }));
        Assert.Equal(Enumerable.Range(0, 9), waits);
        Assert.Contains("Failed to snapshot trailing headers after 10 attempts (collection was modified", Assert.Single(world.Logged(LogLevel.Warning)));
    }

    HttpHeaders? Ask(HttpResponseMessage response)
    {
        using HttpMessageInvoker client = new(new TrailingHeaderHandler(new Answer(response)));
        HttpRequestMessage request = new(HttpMethod.Get, "http://127.0.0.1/");
        world.Await(client.SendAsync(request, default));
        return request.Options.TryGetValue(new HttpRequestOptionsKey<HttpHeaders>("__ResponseTrailers"), out HttpHeaders? trailers) ? trailers : null;
    }

    sealed class Answer(HttpResponseMessage response) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) => Task.FromResult(response);
    }
}
