/*
 * Runs a real server on a SQLite file and checks how it bears other programs touching that file:
 * one that locks it, one that copies it, and other users of the machine. The tests open
 * connections of their own to server.File or copy it with plain file calls, beside the running
 * server. Signing in serves as the write that puts something into the file, and reading the
 * account shows whether a session is still known.
 */
using Grpc.Core;
using Grpc.Net.Client;
using LocalServer;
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
        // BeginTransaction takes SQLite's write lock at once, without a statement being run, and
        // holds it until the closing brace.
        using (backup.BeginTransaction())
        {
            Assert.Equal(StatusCode.Unavailable, TestServer.StatusOf(() => server.SignInDevice("device B")));
            Assert.Equal("norvek.api.Norvek/AuthenticateDevice: another program has locked the server's file", server.Log.Last());
            // Started under the lock but awaited only after it is released. The delay gives the
            // call time to reach the server while the file is still locked.
            waiting = server.Accounts.GetAccountAsync(new(), TestServer.Of(session)).ResponseAsync;
            await Task.Delay(100);
        }
        Assert.Equal(session.UserId, (await waiting.WaitAsync(TimeSpan.FromSeconds(30))).User.Id);
    }

    /// <summary>The server was killed, and its newest changes still lie beside the file.</summary>
    [Fact]
    public async Task An_older_copy_put_back_in_the_files_place_isnt_mixed_with_what_came_later()
    {
        Session session = server.SignInDevice("device A");
        await server.Restart();
        string folder = Path.GetDirectoryName(server.File)!, restored = Path.Combine(folder, "restored"), file = Path.Combine(restored, "server.db");
        Directory.CreateDirectory(restored);
        File.Copy(server.File, file);
        // The copy above knows none of these devices. After device 50 the checkpoint moves the log
        // into the live file and lets the next write begin the log anew, so the log copied below
        // lacks the first 51 sign-ins and can't follow on from the older copy.
        for (int device = 0; device < 100; device++)
        {
            server.SignInDevice($"device {device}");
            if (device != 50) continue;
            using SqliteConnection other = new($"Data Source={server.File};Pooling=False");
            other.Open();
            using SqliteCommand command = other.CreateCommand();
            command.CommandText = "PRAGMA wal_checkpoint(RESTART)";
            command.ExecuteNonQuery();
        }
        File.Copy(server.File + "-wal", file + "-wal");
        ServerOptions options = new() { Data = restored, Key = "any", Time = new FakeTimeProvider(SignIn.Home.Morning) };
        Assert.Contains("empty folder", (await Assert.ThrowsAsync<IOException>(() => LocalServer.Server.Start(options))).Message);

        options = options with { Data = Path.Combine(folder, "empty") };
        Directory.CreateDirectory(options.Data);
        // Without the log the same copy is accepted, and the session from before it was made still
        // holds.
        File.Copy(file, Path.Combine(options.Data, "server.db"));
        await using LocalServer.Server copy = await LocalServer.Server.Start(options);
        using GrpcChannel channel = GrpcChannel.ForAddress(copy.Address);
        Assert.Equal(session.UserId, new AccountService.AccountServiceClient(channel).GetAccount(new(), TestServer.Of(session)).User.Id);
    }

    [Fact]
    public void Nobody_else_on_the_machine_reads_what_the_server_keeps()
    {
        // File.GetUnixFileMode isn't supported on Windows, so the test passes there without
        // checking anything.
        if (OperatingSystem.IsWindows()) return;
        server.SignInDevice("device A");
        foreach (string file in Directory.GetFiles(Path.GetDirectoryName(server.File)!))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }
}
