using System.Net;
using System.Net.Sockets;

namespace Backend.Tests.Client;

/// <summary>A way to a server that can fall silent without closing, as when a machine sleeps or leaves its network.</summary>
sealed class SilentLink : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> ends = [];
    readonly int port;
    volatile bool isCut;

    public SilentLink(int port)
    {
        this.port = port;
        listener.Start();
        _ = Task.Run(Accept);
    }

    public string Address => "http://" + listener.LocalEndpoint;

    public void Cut() => isCut = true;
    public void Mend() => isCut = false;

    public void Dispose()
    {
        listener.Stop();
        lock (ends) ends.ForEach(end => end.Dispose());
    }

    async Task Accept()
    {
        while (true)
        {
            TcpClient near = await listener.AcceptTcpClientAsync(), far = new();
            await far.ConnectAsync(IPAddress.Loopback, port);
            lock (ends) ends.AddRange([near, far]);
            _ = Pass(near.GetStream(), far.GetStream());
            _ = Pass(far.GetStream(), near.GetStream());
        }
    }

    async Task Pass(NetworkStream from, NetworkStream to)
    {
        byte[] buffer = new byte[65536];
        while (await from.ReadAsync(buffer) is > 0 and int count)
            if (!isCut) await to.WriteAsync(buffer.AsMemory(0, count));
    }
}
