using System.Net;
using System.Net.Sockets;

namespace Online.Tests.Schedules;

/// <summary>One device's line to the server. When it is cut, requests and answers that are under way are lost.</summary>
sealed class Line : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> ends = [];
    readonly int serverPort;

    public Line(string serverAddress)
    {
        serverPort = new Uri(serverAddress).Port;
        listener.Start();
        _ = Accept();
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    public bool IsCut
    {
        get;
        set
        {
            field = value;
            if (value) DropAll();
        }
    }

    public void Dispose()
    {
        listener.Stop();
        DropAll();
    }

    async Task Accept()
    {
        try
        {
            while (true)
            {
                TcpClient device = await listener.AcceptTcpClientAsync();
                if (IsCut) device.Dispose();
                else _ = Connect(device);
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException) { }
    }

    async Task Connect(TcpClient device)
    {
        TcpClient server = new();
        lock (ends) ends.AddRange([device, server]);
        try
        {
            await server.ConnectAsync(IPAddress.Loopback, serverPort);
            await Task.WhenAny(device.GetStream().CopyToAsync(server.GetStream()), server.GetStream().CopyToAsync(device.GetStream()));
        }
        catch (Exception exception) when (exception is IOException or SocketException or ObjectDisposedException or InvalidOperationException) { }
        device.Dispose();
        server.Dispose();
    }

    void DropAll()
    {
        lock (ends)
        {
            foreach (TcpClient end in ends) end.Dispose();
            ends.Clear();
        }
    }
}
