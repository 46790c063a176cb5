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

    /// <summary>It takes everything and delivers nothing, without a word.</summary>
    public bool IsSilent { get; set; }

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
            await Task.WhenAny(Carry(device, server), Carry(server, device));
        }
        catch (Exception exception) when (exception is IOException or SocketException or ObjectDisposedException or InvalidOperationException) { }
        device.Dispose();
        server.Dispose();
    }

    async Task Carry(TcpClient from, TcpClient to)
    {
        byte[] data = new byte[1 << 16];
        while (await from.GetStream().ReadAsync(data) is > 0 and var count)
            if (!IsSilent) await to.GetStream().WriteAsync(data.AsMemory(0, count));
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
