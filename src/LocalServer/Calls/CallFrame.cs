/*
 * Wraps each unary call in one turn at the database. UnaryServerHandler turns away oversized
 * requests, waits for the turn and logs the outcome, whatever it was. Within the turn, Answer
 * admits the caller, runs the handler and commits before it returns the response. An exception
 * leaves the transaction uncommitted, and the end of the turn undoes it, except for a Refusal that
 * keeps its changes.
 */
using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Grpc.AspNetCore.Server;
using Grpc.Core;
using Grpc.Core.Interceptors;
using LocalServer.Accounts;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace LocalServer.Calls;

/// <summary>Stands around each call: asks who calls, and commits before the answer leaves.</summary>
sealed class CallFrame(Database database, Call call) : Interceptor
{
    const int IsLocked = 5; // SQLITE_BUSY

    /// <summary>
    /// The longest list that is taken, longer than any that the game sends. Each entry costs a look at the data, and everybody else waits meanwhile.
    /// </summary>
    const int LongestList = 1000;

    public override async Task<TResponse> UnaryServerHandler<TRequest, TResponse>(
        TRequest request, ServerCallContext context, UnaryServerMethod<TRequest, TResponse> continuation)
    {
        // What was found, not what was asked for: a caller may write a method in more than one way.
        string method = context.GetHttpContext().GetEndpoint()!.Metadata.GetMetadata<GrpcMethodMetadata>()!.Method.FullName;
        string outcome = "OK";
        try
        {
            // Checked before the turn begins, so such a request is refused without waiting for the
            // database or holding it.
            if (HasLongList((IMessage)request)) throw new Refusal(StatusCode.InvalidArgument, "too long a list");
            await call.Options.Faults.BeSilentAsync(method, context.CancellationToken);
            // The handler reaches the turn through call.Turn, which Call.Beside needs to leave and
            // retake it. Disposing it rolls back what wasn't committed and lets the next call in.
            using (call.Turn = await database.Begin(context.CancellationToken))
                return await Answer(method, () => continuation(request, context), context);
        }
        catch (SqliteException locked) when (locked.SqliteErrorCode == IsLocked)
        {
            outcome = "another program has locked the server's file";
            throw new Refusal(StatusCode.Unavailable, outcome);
        }
        catch (Exception exception)
        {
            // A refusal is logged by its status alone, an unexpected exception in full with its
            // stack trace.
            outcome = exception is RpcException refused
                ? refused.StatusCode.ToString()
                : exception is OperationCanceledException ? "Cancelled" : exception.ToString();
            throw;
        }
        finally
        {
            call.Options.Log($"{method[1..]}: {outcome}");
        }
    }

    /// <summary>
    /// A list of 1000 entries passes, one of 1001 doesn't.
    /// </summary>
    static bool HasLongList(IMessage request) => request.Descriptor.Fields.InFieldNumberOrder()
        .Any(field => field.IsRepeated && ((ICollection)field.Accessor.GetValue(request)).Count > LongestList);

    async Task<TResponse> Answer<TResponse>(string method, Func<Task<TResponse>> handler, ServerCallContext context)
    {
        try
        {
            call.Options.Faults.BeforeCall(method);
            // Admit reads and writes sessions, so it has to run inside the turn. What it writes is
            // undone with the rest if the handler fails.
            Admit(AccessList.Of(method), context.RequestHeaders.GetValue("authorization") ?? "");
            TResponse response = await handler();
            // From here on the changes stay, even if the next line throws and the caller gets no
            // answer.
            call.Turn.Commit();
            call.Options.Faults.AfterCall(method);
            return response;
        }
        catch (Refusal refusal) when (refusal.KeepsChanges)
        {
            // Keeps, for example, the miss that Guesses.Begin counted before EmailCodes.Take
            // refused a wrong code. Rolled back, wrong guesses would never add up to the limit.
            call.Turn.Commit();
            throw;
        }
    }

    void Admit(Access access, string shown)
    {
        if (access == Access.Nothing) return;
        if (access == Access.ServerKey)
        {
            // Basic authentication with the key as user name and an empty password, hence the
            // colon at the end.
            string expected = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(call.Options.Key + ":"));
            if (!CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(shown), Encoding.UTF8.GetBytes(expected)))
                throw new Refusal(StatusCode.Unauthenticated, "wrong server key");
            return;
        }
        const string Scheme = "Bearer ";
        Session? session = shown.StartsWith(Scheme, StringComparison.Ordinal) ? Sessions.Find(call, shown[Scheme.Length..]) : null;
        if (session == null) throw new Refusal(StatusCode.Unauthenticated, "no living session");
        if (access == Access.DebugSession && !call.Options.Debug) throw new Refusal(StatusCode.PermissionDenied, "the server wasn't started with --debug");
        // Also ends the session that this one replaces, now that the caller has shown that the new
        // token arrived.
        Sessions.Use(call, session);
        call.User = session.User;
    }
}
