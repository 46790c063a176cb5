using System.Net;
using System.Net.Sockets;
using System.Text;
using Google.Protobuf.WellKnownTypes;
using Grpc.Net.Client;
using Local.Protobuf;
using LocalServer;
using LocalServer.Calls;
using LocalServer.Store;
using Microsoft.Data.Sqlite;
using Norvek.Protobuf;
using Metadata = Grpc.Core.Metadata;

namespace Backend.Tests.SignIn;

/// <summary>A real server in this process, which can be gone for a while, and a folder in which the game keeps its things over several starts.</summary>
sealed class Home : IDisposable
{
    public const string Key = "key of the tests";

    /// <summary>When clocks that stand still begin.</summary>
    public static readonly DateTimeOffset Morning = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);

    static readonly Product Chest = new(new() { Sku = "chest" }, PurchaseKind.OneTime, new() { Consumables = { ["gems"] = new() { Quantity = 80 } } });

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-home-");
    readonly List<string> calls = [];

    /// <summary>
    /// Keeps the server's port while the server is gone, when the system could give it to anybody. Only Linux lets a server listen where another socket is bound.
    /// </summary>
    readonly Socket? port = OperatingSystem.IsLinux() ? new(SocketType.Stream, ProtocolType.Tcp) : null;

    LocalServer.Server? server;
    ServerOptions options;

    /// <param name="syncLock">How long a device that dies while it synchronises holds up the others.</param>
    /// <param name="clock">The server's.</param>
    public Home(TimeSpan? syncLock = null, TimeProvider? clock = null)
    {
        options = new()
        {
            Data = folder.CreateSubdirectory("server").FullName, Key = Key, Debug = true, Products = [Chest], Log = Note,
            Send = mail => LastMail = mail, SyncLock = syncLock ?? TimeSpan.FromSeconds(15), Time = clock ?? TimeProvider.System,
        };
        GameFolder = folder.CreateSubdirectory("game").FullName;
        port?.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        if (port != null) options = options with { Port = ((IPEndPoint)port.LocalEndPoint!).Port };
        StartServer();
    }

    public string GameFolder { get; }
    public string Address { get; private set; } = "";
    public Faults Faults => options.Faults;

    /// <summary>With the code that the server has sent to somebody.</summary>
    public Mail? LastMail { get; private set; }

    /// <summary>Live events that are on for nobody.</summary>
    public ISet<string> ClosedFeatures => options.ClosedFeatures;

    /// <summary>Imposes content on a player's record, as support does.</summary>
    public Task Override(string user, string key, Struct data) => server!.Override(user, key, data);

    /// <summary>A line for each call, with its name and how it ended.</summary>
    public string[] Calls
    {
        get { lock (calls) return [.. calls]; }
    }

    /// <summary>Hears of each call when the server has done it, and before anybody has the answer.</summary>
    public Action<string>? Answering { get; set; }

    /// <summary>Those that gave somebody a session.</summary>
    public string[] SignIns => [.. Calls.Where(call => call.Contains("Authenticate") || call.Contains("SessionRefresh"))];

    static Metadata ServerKey => new() { { "authorization", "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(Key + ":")) } };

    /// <summary>A fresh code by which the platform vouches for its player.</summary>
    public string PlatformCode(string player)
    {
        using GrpcChannel channel = GrpcChannel.ForAddress(Address);
        return new Games.GamesClient(channel).GetCode(new() { Player = player }, ServerKey).Code;
    }

    /// <summary>As some other program does it that knows the device's id.</summary>
    public Norvek.Protobuf.Session SignInDevice(string id)
    {
        using GrpcChannel channel = GrpcChannel.ForAddress(Address);
        return new Norvek.Protobuf.Norvek.NorvekClient(channel).AuthenticateDevice(new() { Account = new() { Id = id } }, ServerKey);
    }

    public void StartServer()
    {
        server = Task.Run(() => LocalServer.Server.Start(options)).Result;
        Address = server.Address;
        options = options with { Port = new Uri(Address).Port };
    }

    public void StopServer()
    {
        LocalServer.Server? old = server;
        server = null;
        if (old != null) Task.Run(async () => await old.DisposeAsync()).Wait();
    }

    /// <summary>The server begins anew, and knows nobody.</summary>
    public void LoseServer()
    {
        StopServer();
        Directory.Delete(options.Data, true);
        StartServer();
    }

    /// <summary>Somebody restores the server later from the copy that is made now.</summary>
    public Action CopyServer()
    {
        string copy = options.Data + "-copy";
        StopServer();
        CopyFiles(options.Data, copy);
        StartServer();
        return () =>
        {
            StopServer();
            Directory.Delete(options.Data, true);
            CopyFiles(copy, options.Data);
            StartServer();
        };

        static void CopyFiles(string from, string to)
        {
            Directory.CreateDirectory(to);
            foreach (string file in Directory.EnumerateFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        }
    }

    /// <summary>Puts the logs of devices and server where they stay. Gives the folder.</summary>
    public string KeepLogs(string name)
    {
        string kept = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), name)).FullName;
        foreach (FileInfo log in folder.GetFiles("*.log")) log.CopyTo(Path.Combine(kept, log.Name), true);
        File.WriteAllLines(Path.Combine(kept, "server.log"), Calls);
        return kept;
    }

    /// <summary>Everybody has to sign in anew.</summary>
    public void ForgetSessions()
    {
        StopServer();
        Ask("DELETE FROM sessions");
        StartServer();
    }

    /// <summary>Each user whom the server knows, with the platform's player who leads to him, if there is one, and with one of his records.</summary>
    public Dictionary<string, (string? Player, Struct? Record)> Users(string key = "") => Ask($"""
        SELECT id, (SELECT value FROM identities WHERE user = id AND kind = 'google'), (SELECT data FROM objects WHERE user = id AND key = '{key}') FROM users
        """).ToDictionary(static row => (string)row[0], static row => (row[1] as string, row[2] is byte[] data ? Struct.Parser.ParseFrom(data) : null));

    /// <summary>The ids of those devices that lead to a user.</summary>
    public string[] DevicesOf(string user) => [.. Ask($"SELECT value FROM identities WHERE user = '{user}' AND kind = 'device'").Select(static row => (string)row[0])];

    List<object[]> Ask(string sql)
    {
        using SqliteConnection file = new($"Data Source={Path.Combine(options.Data, "server.db")};Pooling=False");
        file.Open();
        using SqliteCommand command = file.CreateCommand();
        command.CommandText = sql;
        using SqliteDataReader reader = command.ExecuteReader();
        List<object[]> rows = [];
        while (reader.Read())
        {
            rows.Add(new object[reader.FieldCount]);
            reader.GetValues(rows[^1]);
        }
        return rows;
    }

    public void Dispose()
    {
        StopServer();
        port?.Dispose();
        for (int tries = 0; Directory.Exists(folder.FullName); tries++)
        {
            // A game that has just ended may still write its last file.
            try { folder.Delete(true); }
            catch (IOException) when (tries < 100) { Thread.Sleep(50); }
        }
    }

    void Note(string line)
    {
        lock (calls) calls.Add(line);
        Answering?.Invoke(line);
    }
}
