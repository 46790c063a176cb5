using Grpc.Core;

namespace Quelto.Norvek.Internal;

/// <summary>
/// The base of the clients that call one gRPC service. They check arguments and translate between the wire and our records; what a failure means is for
/// their callers.
/// </summary>
public abstract class GrpcClient<TStub>(Func<CallInvoker, TStub> createStub) : NorvekClientBase, IInitializable where TStub : class
{
    TStub? _grpcClient;
    INorvekServer? _server;

    /// <summary>The service's calls.</summary>
    protected TStub Rpc => _grpcClient ?? throw NotInitialized;
    protected INorvekServer Server => _server ?? throw NotInitialized;

    InvalidOperationException NotInitialized => new($"{GetType().Name} is not initialized: the server has no channel yet.");

    /// <summary>Called again for each new channel.</summary>
    public virtual void Initialize(INorvekServer server)
    {
        (_server, _grpcClient) = (server, createStub(server.Channel!));
        MarkReady();
    }

    /// <summary>The headers of a call for the player who is signed in, or for the session with that token.</summary>
    protected Metadata UserHeaders(string? sessionToken = null) => Server.GetUserMetadata(sessionToken).AsGrpcMetadata();

    /// <summary>
    /// Makes a call for the player who is signed in. It ends as a cancellation when its caller gives it up, and when another player has signed in before the
    /// answer came: it isn't his.
    /// </summary>
    protected async Task<TResponse> Call<TRequest, TResponse>(
        Func<TRequest, CallOptions, AsyncUnaryCall<TResponse>> method, TRequest request, CancellationToken cancellationToken)
    {
        string? userId = Server.UserId;
        TResponse response = await AnswerOf(method(request, new(UserHeaders(), cancellationToken: cancellationToken)), cancellationToken);
        return Server.UserId == userId ? response : throw new OperationCanceledException("Another player has signed in.");
    }

    /// <summary>Ends as a cancellation only when the caller gives the call up. What the server breaks off is a failure like any other.</summary>
    protected static async Task<TResponse> AnswerOf<TResponse>(AsyncUnaryCall<TResponse> call, CancellationToken cancellationToken)
    {
        try { return await call.ConfigureAwait(false); }
        catch (RpcException exception) when (exception.StatusCode == StatusCode.Cancelled && cancellationToken.IsCancellationRequested)
        {
            throw new OperationCanceledException(exception.Message, exception, cancellationToken);
        }
    }

    protected static void Require(string? value, string what, string parameter)
    {
        if (string.IsNullOrEmpty(value)) throw new ArgumentException(what + " cannot be null or empty", parameter);
    }
}
