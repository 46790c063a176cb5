using Grpc.Core;
using Microsoft.Data.Sqlite;
using Norvek.Protobuf;

namespace Backend.Tests.Server;

public sealed class FileTests : IAsyncLifetime
{
    readonly TestServer server = new();

    public Task InitializeAsync() => server.InitializeAsync();
    public Task DisposeAsync() => server.DisposeAsync();

    [Fact]
    public async Task The_server_answers_again_as_soon_as_another_program_has_let_go_of_its_file()
    {
        Session session = server.SignInDevice("device A");
        using SqliteConnection backup = new($"Data Source={server.File};Pooling=False");
        backup.Open();
        Task<Account> waiting;
        using (backup.BeginTransaction())
        {
            Assert.Equal(StatusCode.Unavailable, TestServer.StatusOf(() => server.SignInDevice("device B")));
            Assert.Equal("norvek.api.Norvek/AuthenticateDevice: another program has locked the server's file", server.Log.Last());
            waiting = server.Accounts.GetAccountAsync(new(), TestServer.Of(session)).ResponseAsync;
            await Task.Delay(100);
        }
        Assert.Equal(session.UserId, (await waiting.WaitAsync(TimeSpan.FromSeconds(30))).User.Id);
    }

    [Fact]
    public void Nobody_else_on_the_machine_reads_what_the_server_keeps()
    {
        if (OperatingSystem.IsWindows()) return;
        server.SignInDevice("device A");
        foreach (string file in Directory.GetFiles(Path.GetDirectoryName(server.File)!))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }
}
