using System.Net;
using System.Net.Sockets;
using Boot;
using Engine.Assets;
using GamePlay.Panel;

namespace Game.Tests.Boot;

public sealed class ContentUpdateTests : IDisposable
{
    const string News = "DefaultPackage.data.bundle";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly HttpListener server = new();
    readonly string address, real = Settings.Load().Content;

    /// <summary>Files that the server can't give.</summary>
    readonly HashSet<string> broken = ["DefaultPackage.manifest"];

    public ContentUpdateTests()
    {
        using (TcpListener free = new(IPAddress.Loopback, 0))
        {
            free.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        server.Prefixes.Add(address + "/");
        server.Start();
        _ = ServeAsync();
    }

    public void Dispose()
    {
        server.Close();
        folder.Delete(true);
    }

    [Fact]
    public void Newer_content_is_fetched_when_the_player_agrees_and_whatever_failed_can_be_tried_again()
    {
        string data = Path.Combine(folder.FullName, "data");
        GameRun.MakePlayer(data, 1);
        using GameRun game = new(data, "--content", ShipOlder(), "--content-server", address);
        Assert.Equal("Failed to update static version, please check the network status.", Read(game));
        broken.Clear();
        broken.Add(News);
        Confirm();
        string size = FormattableString.Invariant($"{new FileInfo(Path.Combine(real, News)).Length / 1048576d:0.0}MB");
        Assert.Equal("Found update patch files, Total count 1 Total szie " + size, Read(game));
        Confirm();
        Assert.Equal("Failed to download file : " + News, Read(game));
        broken.Clear();
        Confirm();
        Assert.StartsWith("Found update patch files", Read(game));
        Confirm();
        Assert.True(game.WaitFor<UIMain>());
        Assert.Equal(Manifest.Read(Path.Combine(real, "DefaultPackage.manifest")).Version, AssetLoader.Default!.Version);
        Assert.Empty(game.Errors);
    }

    /// <summary>The same content, but for one bundle that is older.</summary>
    string ShipOlder()
    {
        string shipped = folder.CreateSubdirectory("shipped").FullName;
        foreach (string file in Directory.EnumerateFiles(real)) File.Copy(file, Path.Combine(shipped, Path.GetFileName(file)));
        string manifest = Path.Combine(shipped, "DefaultPackage.manifest");
        Manifest now = Manifest.Read(manifest);
        File.Delete(manifest);
        new Manifest("old", [.. now.Bundles.Select(static bundle => bundle.File == News ? bundle with { Checksum = "0123456789ABCDEF" } : bundle)], now.Entries).Write(manifest);
        return shipped;
    }

    static SceneObject? Box => Scenes.Find("PatchWindow/Canvas")?.Children.LastOrDefault(static part => part is { Name: "MessageBox", IsOn: true });

    static string Read(GameRun game)
    {
        Assert.True(game.WaitFor(static () => Box != null));
        return Box!.FindBelow("txt_content")!.Get<Engine.UI.Text>()!.Content;
    }

    static void Confirm() => Box!.FindBelow("btn_ok")!.Get<Engine.UI.Controls.Button>()!.Click();

    async Task ServeAsync()
    {
        while (server.IsListening)
        {
            HttpListenerContext call;
            try { call = await server.GetContextAsync(); }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException) { return; }
            string file = Path.GetFileName(call.Request.Url!.LocalPath);
            if (call.Request.Url.LocalPath != "/CDN/PC/2/" + file || broken.Contains(file)) call.Response.StatusCode = 500;
            else
            {
                using FileStream content = File.OpenRead(Path.Combine(real, file));
                await content.CopyToAsync(call.Response.OutputStream);
            }
            call.Response.Close();
        }
    }
}
