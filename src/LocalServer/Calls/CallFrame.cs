using System.Security.Cryptography;
using System.Text;
using Grpc.Core;
using Grpc.Core.Interceptors;
using LocalServer.Accounts;

namespace LocalServer.Calls;

/// <summary>Stands around each call: asks who calls, and commits before the answer leaves.</summary>
sealed class CallFrame(Database database, Call call) : Interceptor
{
    public override async Task<TResponse> UnaryServerHandler<TRequest, TResponse>(
        TRequest request, ServerCallContext context, UnaryServerMethod<TRequest, TResponse> continuation)
    {
        string outcome = "failed";
        using Database.Turn turn = await database.Begin(context.CancellationToken);
        try
        {
            call.Options.Faults.BeforeCall(context.Method);
            Admit(context);
            TResponse response = await continuation(request, context);
            turn.Commit();
            call.Options.Faults.AfterCall(context.Method);
            outcome = "OK";
            return response;
        }
        catch (RpcException refused)
        {
            if (refused is Refusal { KeepsChanges: true }) turn.Commit();
            outcome = refused.StatusCode.ToString();
            throw;
        }
        catch (Exception exception)
        {
            outcome = exception.ToString();
            throw;
        }
        finally
        {
            call.Options.Log($"{context.Method[1..]}: {outcome}");
        }
    }

    void Admit(ServerCallContext context)
    {
        Access access = AccessRules.Of(context.Method);
        if (access == Access.Nothing) return;
        string shown = context.RequestHeaders.GetValue("authorization") ?? "";
        if (access == Access.ServerKey)
        {
            string expected = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(call.Options.Key + ":"));
            if (!CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(shown), Encoding.UTF8.GetBytes(expected)))
                throw new Refusal(StatusCode.Unauthenticated, "wrong server key");
            return;
        }
        const string Scheme = "Bearer ";
        Session? session = shown.StartsWith(Scheme, StringComparison.Ordinal) ? Sessions.Find(call, shown[Scheme.Length..]) : null;
        if (session == null) throw new Refusal(StatusCode.Unauthenticated, "no living session");
        if (access == Access.DebugSession && !call.Options.Debug) throw new Refusal(StatusCode.PermissionDenied, "the server wasn't started with --debug");
        Sessions.Use(call, session);
        call.User = session.User;
    }
}
