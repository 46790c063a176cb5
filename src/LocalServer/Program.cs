using System.Net.Sockets;
using System.Text.Json;
using LocalServer;
using Microsoft.Data.Sqlite;

// LocalServer [--port 5121] [--data DIR] [--debug]
int port = 5121;
string data = "";
bool debug = false;
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--debug") debug = true;
    else if (args[i] == "--data" && i + 1 < args.Length) data = args[++i];
    else if (args[i] == "--port" && i + 1 < args.Length && ushort.TryParse(args[i + 1], out ushort number)) (port, i) = (number, i + 1);
    else
    {
        Console.Error.WriteLine("usage: LocalServer [--port 5121] [--data DIR] [--debug]");
        return 2;
    }
}

// A new user lacks the folder, and without it the accounts would lie wherever the server was started.
if (data == "") data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "KestruneServer");
using JsonDocument settings = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "settings.json")));
ServerOptions options = new()
{
    Data = data,
    Port = port,
    Debug = debug,
    Key = settings.RootElement.GetProperty("BackendKey").GetString()!,
    Log = Console.WriteLine,
    // Nobody delivers mail here; a developer reads it off the screen.
    Send = debug ? static mail => Console.WriteLine($"Mail to {mail.Address}: {mail.Code}") : static _ => { },
};
try
{
    await using Server server = await Server.Start(options);
    Console.WriteLine($"Listening on {server.Address}, with the accounts in {Path.GetFullPath(data)}. Ctrl+C ends it.");
    await server.Ended;
    return 0;
}
catch (SocketException exception)
{
    // The system keeps some ports for itself, on Windows also high ones.
    Console.Error.WriteLine($"Port {port} can't be used: {exception.Message}. Choose another one with --port.");
    return 1;
}
catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
