using Google.Protobuf.Reflection;
using Grpc.Core;
using Norvek.Protobuf;
using Metadata = Grpc.Core.Metadata;

namespace Backend.Tests.Server;

public sealed class AccessTests : IAsyncLifetime
{
    readonly TestServer server = new();

    public Task InitializeAsync() => server.InitializeAsync();
    public Task DisposeAsync() => server.DisposeAsync();

    static readonly FileDescriptor[] Files =
    [
        NorvekReflection.Descriptor, AccountsReflection.Descriptor, UsersReflection.Descriptor, PlayerprofileReflection.Descriptor,
        PresenceReflection.Descriptor, UpdatecheckReflection.Descriptor, QueltotuneReflection.Descriptor, Local.Protobuf.LocalReflection.Descriptor,
    ];

    static readonly string[] ForAnybody = ["Echo", "Version", "ServerTime"];
    static readonly string[] ForOperators = ["AddUpdateCheckRule", "RemoveUpdateCheckRule", "ClearAllUpdateCheckRules", "UpdateCompetitiveEventsMinVersion", "ResetCompetitiveEventsMinVersion"];

    /// <summary>Each call of each service with an empty request, which no handler may see before the caller has been checked.</summary>
    [Fact]
    public void Every_call_asks_who_calls()
    {
        Session session = server.SignInDevice("device A");
        Session gone = server.SignInDevice("device B");
        server.Accounts.DeleteAccount(new(), TestServer.Of(gone));
        Metadata[] strangers = [[], TestServer.Bearer(""), TestServer.Bearer("made up"), TestServer.Bearer(session.RefreshToken), TestServer.Of(gone)];
        List<string> wrong = [];
        foreach (MethodDescriptor method in Files.SelectMany(file => file.Services).SelectMany(service => service.Methods))
        {
            bool takesKey = method.Service.Name is "Norvek" or "Games" && method.Name != "OnSessionInit";
            if (ForAnybody.Contains(method.Name)) Expect(method, [], StatusCode.OK);
            else if (takesKey) Expect(method, TestServer.Of(session), StatusCode.Unauthenticated);
            else Expect(method, TestServer.ServerKey, StatusCode.Unauthenticated);
            if (!ForAnybody.Contains(method.Name))
                foreach (Metadata stranger in strangers) Expect(method, stranger, StatusCode.Unauthenticated);
            if (method.Name.Contains("Debug") || ForOperators.Contains(method.Name)) Expect(method, TestServer.Of(session), StatusCode.PermissionDenied);
        }
        Assert.Empty(wrong);

        void Expect(MethodDescriptor method, Metadata headers, StatusCode expected)
        {
            StatusCode status = Call(method, headers);
            if (status != expected) wrong.Add($"{method.FullName} with '{headers.GetValue("authorization")}': {status}");
        }
    }

    StatusCode Call(MethodDescriptor method, Metadata headers)
    {
        Marshaller<byte[]> plain = Marshallers.Create<byte[]>(bytes => bytes, bytes => bytes);
        Method<byte[], byte[]> call = new(MethodType.Unary, method.Service.FullName, method.Name, plain, plain);
        return TestServer.StatusOf(() => server.Invoker.BlockingUnaryCall(call, null, new(headers), []));
    }
}
