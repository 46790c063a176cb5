using System.Net;
using System.Net.Sockets;
using Boot;
using Engine.Assets;
using Engine.Drawing;
using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Panel;

namespace Game.Tests.Boot;

public sealed class ContentUpdateTests : IDisposable
{
    const string News = "DefaultPackage.data.bundle", Old = "1";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly HttpListener server = new();
    readonly string address, real = Settings.Load().Content;

    /// <summary>Files that the server can't give.</summary>
    readonly HashSet<string> broken = [];

    /// <summary>How it answers each call, when it doesn't behave.</summary>
    string trouble = "";

    /// <summary>Where its files lie.</summary>
    string published;

    public ContentUpdateTests()
    {
        using (TcpListener free = new(IPAddress.Loopback, 0))
        {
            free.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        published = real;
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
        broken.Add("DefaultPackage.manifest");
        using GameRun game = Start();
        Assert.Equal("Failed to update static version, please check the network status.", Read(game));
        broken.Clear();
        broken.Add(News);
        Confirm();
        string size = FormattableString.Invariant($"{new FileInfo(Path.Combine(real, News)).Length / 1048576d:0.0}MB");
        Assert.Equal("Found update patch files, Total count 1 Total size " + size, Read(game));
        Confirm();
        Assert.Equal("Failed to download file : " + News, Read(game));
        broken.Clear();
        Device.KeyDown(Key.Enter);
        game.Host.Frame();
        Assert.StartsWith("Found update patch files", Read(game));
        Confirm();
        AssertPlays(game, Newest);
    }

    [Theory]
    [InlineData("is away", "Failed to update static version"), InlineData("sends something else", "Failed to update static version")]
    [InlineData("answers without end", "Failed to update patch manifest")]
    public void A_content_server_that_fails_keeps_nobody_from_his_game(string trouble, string message)
    {
        if (trouble == "is away") server.Stop();
        this.trouble = trouble;
        using GameRun game = Start();
        Assert.StartsWith(message, Read(game));
        Press("btn_skip");
        AssertPlays(game, Old);
    }

    [Fact]
    public void Nobody_has_to_wait_for_a_content_server_that_is_slow()
    {
        trouble = "is slow";
        using GameRun game = Start();
        game.Host.Run(1);
        SceneObject skip = Scenes.Find("PatchWindow/Canvas/Panel")!.FindBelow("btn_skip")!;
        Assert.False(skip.IsOn);
        game.Host.RunUntil(() => skip.IsOn, 20);
        skip.Get<Button>()!.Click();
        AssertPlays(game, Old);
    }

    /// <summary>The files keep their names, so those that he agreed to are gone.</summary>
    [Fact]
    public void Who_downloads_while_newer_content_is_published_gets_that_with_the_next_try()
    {
        using GameRun game = Start();
        Read(game);
        published = MakeVersion("newest", 2);
        Confirm();
        Assert.Equal("Failed to download file : " + News, Read(game));
        Confirm();
        Assert.StartsWith("Found update patch files", Read(game));
        Confirm();
        AssertPlays(game, "newest");
    }

    /// <summary>On a full disk the saves of who plays without the update need the room.</summary>
    [Fact]
    public void A_download_that_fails_in_the_middle_takes_no_room()
    {
        trouble = "stops in the middle";
        using GameRun game = Start();
        Read(game);
        Confirm();
        Assert.Equal("Failed to download file : " + News, Read(game));
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(Data, "Content"), "*.part"));
        Press("btn_skip");
        AssertPlays(game, Old);
    }

    /// <summary>By a disk error, or by a program that means well.</summary>
    [Theory]
    [InlineData("cut off"), InlineData("changed")]
    public void A_damaged_download_is_fetched_anew_and_without_a_server_he_plays_what_came_with_the_game(string damage)
    {
        using (GameRun game = Start())
        {
            Read(game);
            Confirm();
            AssertPlays(game, Newest);
        }
        Damage();
        using (GameRun game = Start())
        {
            Assert.StartsWith("Found update patch files, Total count 1", Read(game));
            Confirm();
            AssertPlays(game, Newest);
        }
        server.Stop();
        using (GameRun game = Start())
        {
            Read(game);
            Press("btn_skip");
            AssertPlays(game, Newest);
        }
        Damage();
        using (GameRun game = Start())
        {
            Read(game);
            Press("btn_skip");
            AssertPlays(game, Old);
        }

        void Damage()
        {
            string kept = Directory.EnumerateFiles(Path.Combine(Data, "Content")).Single(static file => Path.GetExtension(file) == "");
            using FileStream file = File.Open(kept, FileMode.Open);
            if (damage == "cut off") file.SetLength(file.Length / 2);
            Spoil(file);
        }
    }

    [Fact]
    public void Who_installs_a_newer_game_plays_its_content_and_not_what_the_older_one_has_fetched()
    {
        using (GameRun game = Start())
        {
            Read(game);
            Confirm();
            AssertPlays(game, Newest);
        }
        string manifest = Path.Combine(ShipOlder(), "DefaultPackage.manifest");
        Manifest installed = Manifest.Read(manifest);
        new Manifest("newer", installed.Bundles, installed.Entries).Write(manifest);
        // The server still has the older one's, with which the newer one might not even begin a battle.
        using (GameRun game = Start()) AssertPlays(game, "newer");
        server.Stop();
        using (GameRun game = Start())
        {
            Read(game);
            Press("btn_skip");
            AssertPlays(game, "newer");
        }
    }

    [Theory]
    [InlineData("DefaultPackage.sounds.bundle"), InlineData("DefaultPackage.manifest")]
    public void What_came_with_the_game_and_is_damaged_is_fetched_as_well(string name)
    {
        // Without its list nobody knows what the others are.
        int count = name.EndsWith(".bundle") ? 2 : Manifest.Read(Path.Combine(real, name)).Bundles.Count;
        using (FileStream file = File.Open(Path.Combine(ShipOlder(), name), FileMode.Open)) Spoil(file);
        using GameRun game = Start();
        Assert.StartsWith($"Found update patch files, Total count {count} ", Read(game));
        Confirm();
        AssertPlays(game, Newest);
    }

    /// <summary>Whole files that this game can't play: without its first scene, without its lobby, and one with which it is killed on its way.</summary>
    [Theory]
    [InlineData("Scenes/Game"), InlineData("UI/Main/UIMain.prefab"), InlineData(null)]
    public void Newer_content_that_doesnt_start_locks_nobody_out(string? missing)
    {
        published = MakeVersion("newer", 2);
        string manifest = Path.Combine(published, "DefaultPackage.manifest");
        Manifest good = Manifest.Read(manifest);
        if (missing != null) new Manifest("newer", good.Bundles, [.. good.Entries.Where(entry => !entry.Path.EndsWith(missing))]).Write(manifest);
        string? tried = null;
        using (GameRun game = Start())
        {
            Read(game);
            Confirm();
            if (missing == "Scenes/Game") Assert.StartsWith("The game doesn't start with this update.", Read(game));
            else if (missing != null)
            {
                game.WaitFor<UIMessageBox>();
                game.Answer("btn_no");
            }
            else
            {
                game.WaitFor(static () => Scenes.Find("PatchWindow") == null);
                tried = Directory.GetFiles(Path.Combine(Data, "Content"), "*.tried").Single();
                File.Copy(tried, tried + ".copy");
            }
        }
        // The game that was killed has put nothing in order.
        if (tried != null) File.Move(tried + ".copy", tried, true);
        using (GameRun game = Start())
        {
            Assert.StartsWith("The game doesn't start with this update.", Read(game));
            Press("btn_skip");
            AssertPlays(game, Old);
        }
        // The same content may start another time.
        good.Write(manifest);
        using (GameRun game = Start())
        {
            Read(game);
            Confirm();
            AssertPlays(game, "newer");
        }
        server.Stop();
        using (GameRun game = Start())
        {
            Read(game);
            Press("btn_skip");
            AssertPlays(game, "newer");
        }
    }

    /// <summary>As somebody who has no connection yet and quits, or closes the window a moment too early.</summary>
    [Fact]
    public void Who_ends_the_game_on_its_way_hears_nothing_bad_of_the_update()
    {
        published = MakeVersion("newer", 2);
        using (GameRun game = Start())
        {
            Read(game);
            Confirm();
            game.WaitFor(static () => Scenes.Find("PatchWindow") == null);
        }
        using (GameRun game = Start()) AssertPlays(game, "newer");
    }

    /// <summary>On a new device, whose account server is away.</summary>
    [Fact]
    public void Who_quits_without_his_account_hears_nothing_bad_of_the_update_either()
    {
        published = MakeVersion("newer", 2);
        string[] args = ["--content", ShipOlder(), "--content-server", address, "--account", "backend", "--backend-host", "http://127.0.0.1:1"];
        using (GameRun game = new(Data, args))
        {
            Read(game);
            Confirm();
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_no");
            game.Host.WaitFor(() => game.Host.IsOver);
        }
        using (GameRun game = new(Data, args))
        {
            game.WaitFor(static () => Box != null || UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
            Assert.Null(Box);
        }
    }

    /// <summary>A backup holds them during the very first start with it.</summary>
    [Fact]
    public void Who_quits_because_his_saves_cant_be_read_hears_nothing_bad_of_it_either()
    {
        published = MakeVersion("newer", 2);
        GameRun.MakePlayer(Data, 1);
        FileStream[] held = [.. Directory.GetFiles(Path.Combine(Data, "LocalSaves", "local"),
            "*.dat*").Select(static file => File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))];
        using (GameRun game = Start())
        {
            Read(game);
            Confirm();
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_no");
            game.Host.WaitFor(() => game.Host.IsOver);
        }
        Array.ForEach(held, static file => file.Dispose());
        using (GameRun game = Start()) AssertPlays(game, "newer");
    }

    /// <summary>His first battle would begin, but nothing would come after it.</summary>
    [Fact]
    public void New_players_keep_no_content_without_a_lobby()
    {
        published = MakeVersion("newer", 2);
        string manifest = Path.Combine(published, "DefaultPackage.manifest");
        Manifest good = Manifest.Read(manifest);
        new Manifest("newer", good.Bundles, [.. good.Entries.Where(static entry => !entry.Path.EndsWith("UI/Main/UIMain.prefab"))]).Write(manifest);
        string[] args = ["--content", ShipOlder(), "--content-server", address];
        using (GameRun game = new(Data, args))
        {
            Read(game);
            Confirm();
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMessageBox>() || UIManager.Instance.IsPanelOpen<UILoadBattlePanel>());
            game.Answer("btn_no");
        }
        using (GameRun game = new(Data, args)) Assert.StartsWith("The game doesn't start with this update.", Read(game));
    }

    /// <summary>As with content for another PackageKey.</summary>
    [Fact]
    public void Who_fetches_what_this_game_cant_read_is_told_at_once()
    {
        const string Scenes = "DefaultPackage.scenes.bundle";
        published = MakeVersion("newer", 2);
        string manifest = Path.Combine(published, "DefaultPackage.manifest"), file = Path.Combine(published, Scenes);
        byte[] bytes = [.. File.ReadAllBytes(file).Select(static one => (byte)(one ^ 5))];
        File.WriteAllBytes(file, bytes);
        Manifest good = Manifest.Read(manifest);
        ManifestBundle other = new(Scenes, bytes.Length, PackageWriter.Checksum(bytes));
        new Manifest("newer", [.. good.Bundles.Select(bundle => bundle.File == Scenes ? other : bundle)], good.Entries).Write(manifest);
        using GameRun game = Start();
        Read(game);
        Confirm();
        Assert.StartsWith("The game doesn't start with this update.", Read(game));
        Press("btn_skip");
        game.WaitFor<UIMain>();
        Assert.Equal(Old, AssetLoader.Default!.Version);
    }

    /// <summary>In the same length.</summary>
    static void Spoil(FileStream file)
    {
        file.Position = file.Length / 2;
        file.Write([1, 2, 3]);
    }

    [Fact]
    public void The_first_window_speaks_the_players_language()
    {
        using (new GameWorld(Data)) Preferences.SetInt("CurrentLanguage", (int)LanguageType.Japanese);
        server.Stop();
        using GameRun game = Start();
        Assert.StartsWith("アップデートを確認できませんでした", Read(game));
        Assert.Equal("再試行", Box!.FindBelow("txt_ok")!.Get<Text>()!.Content);
        Assert.Equal("更新せずに遊ぶ", Box!.FindBelow("txt_skip")!.Get<Text>()!.Content);
        List<Text> texts = [];
        Scenes.Find("PatchWindow")!.GetAllBelow(texts, alsoInactive: true);
        Assert.All(texts, static text => Assert.Equal("ja", text.ShownFont.Language));
    }

    /// <summary>As the same town does behind the login, which comes next.</summary>
    [Fact]
    public void The_town_behind_the_first_window_fills_a_wide_one()
    {
        using GameRun game = Start();
        game.WaitFor(static () => Scenes.Find("PatchWindow") != null);
        game.Host.WindowShape = 16 / 9f;
        game.Host.Frame();
        DrawList list = new();
        Camera.DrawAll(list);
        float beside = Scenes.Find("PatchWindow")!.GetBelow<Camera>()!.ViewportToWorld(new(-0.9f, 0.5f)).X;
        bool isFilled = false;
        foreach (DrawCommand command in list.Commands)
        {
            foreach (Vertex corner in list.Vertices.Slice(command.FirstQuad * 4, command.QuadCount * 4))
                isFilled |= command.Clip.X <= beside && corner.Position.X <= beside;
        }
        Assert.True(isFilled);
    }

    string Data => Path.Combine(folder.FullName, "data");

    string Newest => Manifest.Read(Path.Combine(real, "DefaultPackage.manifest")).Version;

    GameRun Start()
    {
        if (!Directory.Exists(Path.Combine(Data, "LocalSaves"))) GameRun.MakePlayer(Data, 1);
        return new(Data, "--content", ShipOlder(), "--content-server", address);
    }

    static void AssertPlays(GameRun game, string version)
    {
        game.WaitFor<UIMain>();
        Assert.Equal(version, AssetLoader.Default!.Version);
        Assert.Empty(game.Errors);
    }

    string ShipOlder() => MakeVersion(Old, 1);

    /// <summary>The same content, but for one bundle that is a little longer. Gives its folder.</summary>
    string MakeVersion(string version, int more)
    {
        string made = Path.Combine(folder.FullName, version), manifest = Path.Combine(made, "DefaultPackage.manifest");
        if (Directory.Exists(made)) return made;
        Directory.CreateDirectory(made);
        foreach (string file in Directory.EnumerateFiles(real)) File.Copy(file, Path.Combine(made, Path.GetFileName(file)));
        byte[] longer = [.. File.ReadAllBytes(Path.Combine(real, News)), .. new byte[more]];
        File.WriteAllBytes(Path.Combine(made, News), longer);
        Manifest now = Manifest.Read(manifest);
        ManifestBundle other = new(News, longer.Length, PackageWriter.Checksum(longer));
        new Manifest(version, [.. now.Bundles.Select(bundle => bundle.File == News ? other : bundle)], now.Entries).Write(manifest);
        return made;
    }

    static SceneObject? Box => Scenes.Find("PatchWindow/Canvas")?.Children.LastOrDefault(static part => part is { Name: "MessageBox", IsOn: true });

    static string Read(GameRun game)
    {
        game.WaitFor(static () => Box != null);
        return Box!.FindBelow("txt_content")!.Get<Text>()!.Content;
    }

    static void Confirm() => Press("btn_ok");

    static void Press(string button) => Box!.FindBelow(button)!.Get<Button>()!.Click();

    static async Task AnswerForEverAsync(HttpListenerResponse response)
    {
        byte[] noise = new byte[81920];
        noise.AsSpan().Fill((byte)'x');
        try
        {
            await response.OutputStream.WriteAsync("package 2 endless\n"u8.ToArray());
            while (true) await response.OutputStream.WriteAsync(noise);
        }
        catch (Exception exception) when (exception is HttpListenerException or IOException or ObjectDisposedException) { }
    }

    async Task ServeAsync()
    {
        while (server.IsListening)
        {
            HttpListenerContext call;
            try { call = await server.GetContextAsync(); }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException) { return; }
            string file = Path.GetFileName(call.Request.Url!.LocalPath);
            if (trouble == "is slow") continue;
            if (trouble == "answers without end")
            {
                _ = AnswerForEverAsync(call.Response);
                continue;
            }
            if (trouble == "stops in the middle" && file == News) await call.Response.OutputStream.WriteAsync(new byte[1000]);
            else if (trouble is not "" and not "stops in the middle") await call.Response.OutputStream.WriteAsync("<html>Please sign in</html>"u8.ToArray());
            else if (call.Request.Url.LocalPath != "/CDN/PC/2/" + file || broken.Contains(file)) call.Response.StatusCode = 500;
            else
            {
                using FileStream content = File.OpenRead(Path.Combine(published, file));
                await content.CopyToAsync(call.Response.OutputStream);
            }
            call.Response.Close();
        }
    }
}
