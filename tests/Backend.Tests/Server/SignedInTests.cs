using Norvek.Protobuf;

namespace Backend.Tests.Server;

/// <summary>For tests with a server and a player who is signed in there.</summary>
public abstract class SignedInTests : IAsyncLifetime
{
    protected readonly TestServer server = new();
    protected Session session = null!;

    public virtual async Task InitializeAsync()
    {
        await server.InitializeAsync();
        session = server.SignInDevice("device A");
    }

    public Task DisposeAsync() => server.DisposeAsync();
}
