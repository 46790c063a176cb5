/*
 * Plays the start of a game under many conditions: with and without saves, with a cloud that is
 * offline or late, without a network, after a logout, after a failure and across midnight.
 * MakePlayer prepares the saves, a GameRun starts on them, and WaitFor runs the game until a panel
 * or a state is there; then the tests read the static managers. As these are shared by the whole
 * process, a first game is disposed before a second one starts. What depends on the loaded
 * assemblies is checked in a process of its own.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using global::Boot;
using Engine.Drawing;
using Engine.UI;
using GamePlay.Panel;
using GamePlay.Services;

namespace Game.Tests.Boot;

public sealed class StartTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    string Data => folder.FullName;

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void Play_leave_start_again_and_everything_is_there()
    {
        // The second game starts from this copy, so whatever the first one writes while it is
        // disposed goes to the other folder and can't help the test.
        string kept = Path.Combine(Data, "kept");
        using (GameRun first = StartPlayer())
        {
            AccountManager.Instance.UserName = "Nova";
            MoneyManager.Instance.moneys[2] = 1234;
            // The pause has to write the name and the money before it returns, as the files are
            // copied right after it.
            first.Host.Pause(true);
            Assert.Empty(first.Errors);
            // What follows never reaches the disk: the process is gone.
            Copy(Path.Combine(Data, "LocalSaves"), Path.Combine(kept, "LocalSaves"));
            File.Copy(Path.Combine(Data, "preferences.json"), Path.Combine(kept, "preferences.json"));
        }
        using GameRun second = new(kept);
        second.WaitFor<UIMain>();
        Assert.Equal((2, "Nova", 1234), (ChapterManager.Instance.ChapterId, AccountManager.Instance.UserName, MoneyManager.Instance.GetMoneyNum(2)));
        Assert.Empty(second.Errors);
    }

    /// <summary>Drawn by two cameras, texts would take on two sizes in each frame and be painted anew every time.</summary>
    [Fact]
    public void Each_thing_is_drawn_by_one_camera()
    {
        using GameRun game = StartPlayer();
        // Number gives the position of a layer and the shift turns it into a bit of a mask, so a
        // layer 5 would give 32. The camera of the screens must draw exactly this bit, and the
        // main camera must have it among its hidden layers.
        int screens = 1 << Layers.Number("UI");
        Assert.All(DrawOrder.Walk().ToArray(), static item => Assert.Equal(Layers.Number("UI"), item.Layer));
        Assert.Equal(screens, Layers.Mask(UIRoot.Instance.uiCamera.Layers));
        Assert.Equal(screens, Layers.Mask(Camera.Main!.HiddenLayers) & screens);
    }

    [Fact]
    public void A_new_player_begins_in_the_chapter_that_the_settings_name()
    {
        using GameRun game = new(Data, "--chapter", "3");
        // The chapter is looked at only together with CloudReady, so a value that stands there
        // before the start has settled doesn't end the wait.
        game.WaitFor(static () => GameSaveManager.Instance.CloudReady && ChapterManager.Instance.ChapterId == 3);
    }

    [Fact]
    public void Without_an_account_server_nothing_of_its_client_is_loaded()
    {
        // In a process of its own: other tests use the client.
        string[] loaded = StartProcess();
        // A process that fails prints no names and would pass the next check, so this line proves
        // that the game was loaded at all.
        Assert.Contains("Game", loaded);
        Assert.DoesNotContain(loaded, static name => name is "Google.Protobuf" or "Grpc.Core.Api" or "Backend.Protocol");
    }

    /// <summary>Images for small containers switch all languages off.</summary>
    [Fact]
    public void A_machine_that_knows_no_languages_plays_too() => Assert.Contains("Game", StartProcess("DOTNET_SYSTEM_GLOBALIZATION_INVARIANT"));

    /// <summary>The account of a service has a home that it can't write to. Here a file stands in its place.</summary>
    [Fact]
    public void Whoever_names_a_folder_needs_no_home()
    {
        const string Home = "XDG_DATA_HOME";
        string? before = Environment.GetEnvironmentVariable(Home);
        // This path leads through the test assembly, which is a file, so no folder can be created
        // there, whatever rights the user has.
        Environment.SetEnvironmentVariable(Home, Path.Combine(typeof(StartTests).Assembly.Location, "home"));
        try
        {
            Assert.Equal(Data, Settings.Load("--data", Data).Data);
            // With no folder named, the home is needed after all, and the message must point to
            // the argument that helps. The variable moves the home on Linux, so the failure is
            // expected there.
            if (OperatingSystem.IsLinux()) Assert.Contains("--data", Assert.Throws<InvalidDataException>(static () => Settings.Load()).Message);
        }
        finally { Environment.SetEnvironmentVariable(Home, before); }
    }

    [Fact]
    public void A_proxy_is_for_other_machines_only()
    {
        GameStart.Prepare(Settings.Load());
        Assert.IsType<DirectLoopback>(HttpClient.DefaultProxy);
        DirectLoopback proxy = new(new WebProxy("http://proxy:1"));
        // Null from GetProxy means a direct connection. Both the loopback address and the name
        // localhost must give it, while another host gets the proxy that was passed in.
        Assert.Equal([null, null, new("http://proxy:1")],
            ((string[])["http://127.0.0.1:5121", "http://localhost", "https://example.com"]).Select(site => proxy.GetProxy(new(site))));
    }

    [Fact]
    public void A_scene_takes_the_probe_of_the_account_server()
    {
        GameStart.Prepare(Settings.Load());
        // The class is looked up by name, as a scene does it, and must be known once Prepare has
        // run.
        Assert.Equal(typeof(Quelto.Norvek.VerifyNorvek), Engine.Templates.TemplateClasses.Find("VerifyNorvek"));
    }

    /// <summary>Runs <see cref="TellWhatIsLoaded"/> elsewhere, with these switches on.</summary>
    string[] StartProcess(params string[] switches)
    {
        ProcessStartInfo start = new("dotnet", [typeof(StartTests).Assembly.Location, "loaded", Data]) { RedirectStandardOutput = true };
        foreach (string name in switches) start.Environment[name] = "1";
        using Process game = Process.Start(start)!;
        // ReadToEnd returns when the child closes its output, which is normally at its end, so no
        // separate wait is needed. Trimming removes the carriage returns that Windows adds.
        return game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries);
    }

    /// <summary>Starts a player who has played before, and prints the names of all assemblies that it took.</summary>
    internal static void TellWhatIsLoaded(string data)
    {
        GameRun.MakePlayer(data, 2);
        using GameRun game = new(data);
        game.WaitFor<UIMain>();
        AccountManager.Instance.UserName = "Nova";
        // Assemblies are loaded when they are first needed, so the list is taken after the lobby
        // is open and the name has changed, while the game is still running.
        foreach (Assembly assembly in AppDomain.CurrentDomain.GetAssemblies()) Console.WriteLine(assembly.GetName().Name);
    }

    [Fact]
    public void A_start_after_a_logout_builds_everything_anew()
    {
        using GameRun game = StartPlayer();
        AccountManager before = AccountManager.Instance;
        GameManager.ClearStatus();
        // Finish tells whether the start came to its end. The managers are compared afterwards,
        // because a start that kept the old instance would carry the state of the former player
        // on.
        Assert.True(game.Finish(GameManager.InitAsync(null, 25)));
        Assert.NotSame(before, AccountManager.Instance);
        AccountManager.Instance.UserName = "Nova";
        // This sets the clock to one second before midnight of the same day. From 10:00:00, adding
        // 24 hours and taking off the 10 hours gives midnight, and one second less is 23:59:59.
        // The run that follows then passes into the next day.
        game.Host.SetClock(game.Host.Now + TimeSpan.FromHours(24) - game.Host.Now.TimeOfDay - TimeSpan.FromSeconds(1));
        TimeUtils.ResetNetTime();
        game.Host.Run(4);
        // The record is read from the disk while the game is still running, so both the name and
        // the new day must have been saved without the help of Dispose.
        ServerAccountData saved = (ServerAccountData)LocalSaveService.LoadFromLocal("local", typeof(ServerAccountData))!;
        Assert.Equal(("Nova", 2), (saved.userName, saved.playDays));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_device_without_saves_waits_for_the_cloud_and_its_player_decides_how_long()
    {
        using GameRun game = new(Data);
        game.Host.SetLanguage("de-DE");
        FakeCloud cloud = new() { IsOffline = true };
        // The offline cloud takes its place before the game is run on to the message box, so the
        // start meets it when it asks for the saves.
        ServiceLocator.Register<IAccountService>(cloud);
        game.WaitFor<UIMessageBox>();
        List<Text> texts = [];
        UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!.GetAllBelow(texts);
        Assert.Contains(texts, static text => text.Content == LocalizationManager.GetTranslation("UIMessageBoxScript2", LanguageType.German));
        game.Host.SetLanguage("en-US");
        Assert.False(game.Finish(GameManager.InitAsync(null, 25)), "A second start must not begin while this one waits.");
        Assert.False(UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
        // The cloud is still offline, so this answer leads back to the same question, now with a
        // tip beside it.
        game.Answer("btn_yes");
        Assert.True(UIManager.Instance.IsPanelOpen<UITip>() && UIManager.Instance.IsPanelOpen<UIMessageBox>());
        game.Host.Run(2);
        cloud.IsOffline = false;
        // The folder holds no saves, so chapter 3 can come only from this record. It has to be
        // there before the next answer, which makes the start ask again.
        cloud.Records[typeof(SaveChapterData)] = new SaveChapterData { Sequence = 4, chapterId = 3 };
        game.Answer("btn_yes");
        game.WaitFor<UIMain>();
        Assert.Equal(3, ChapterManager.Instance.ChapterId);
    }

    [Fact]
    public void A_device_with_saves_starts_without_the_cloud()
    {
        GameRun.MakePlayer(Data, 2);
        using GameRun game = new(Data);
        ServiceLocator.Register<IAccountService>(new FakeCloud { IsOffline = true, UserId = "local" });
        game.WaitFor<UIMain>();
        // The game goes on well after the lobby has opened, to show that the missing cloud neither
        // becomes ready nor changes the chapter from the local saves.
        game.Host.Run(40, 0.1f);
        Assert.False(GameSaveManager.Instance.CloudReady);
        Assert.Equal(2, ChapterManager.Instance.ChapterId);
    }

    /// <summary>Yesterday he went on at another device, and has come far there.</summary>
    [Fact]
    public void Progress_that_the_cloud_brings_after_the_start_gets_its_new_day_and_its_features()
    {
        GameRun.MakePlayer(Data, 2);
        using GameRun game = new(Data);
        // The cloud's answer hangs on this task, so the lobby opens with the local saves and the
        // records come into a game that is already running.
        TaskCompletionSource answer = new();
        FakeCloud cloud = new() { UserId = "local", Loading = answer.Task };
        ServiceLocator.Register<IAccountService>(cloud);
        game.WaitFor<UIMain>();
        Assert.Empty(RobotDataManager.Instance.Robots);
        string yesterday = Utils.GetTimeNow().AddDays(-1).ToString("o");
        // These records must replace the local ones. The last refresh was yesterday, so the 7 days
        // played must become 8 once the new day is applied on top of what the cloud brought.
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 9, playerLv = 20, playDays = 7, lastRefreshTime = yesterday, userName = "Nova" };
        cloud.Records[typeof(SaveMoneyData)] = new SaveMoneyData { Sequence = 9, moneys = { [2] = 777 } };
        cloud.Records[typeof(SaveChapterData)] = new SaveChapterData { Sequence = 9, chapterId = 5 };
        cloud.Records[typeof(GuideData)] = new GuideData { Sequence = 9, played = 1000 };
        // This lets the cloud answer, so all records are in place before it.
        answer.SetResult();
        game.WaitFor(static () => GameSaveManager.Instance.CloudReady);
        Assert.Equal((20, 8, 5), (AccountManager.Instance.PlayerLv, AccountManager.Instance.PlayDays, ChapterManager.Instance.ViewChapter));
        Assert.Equal(Constants.CHAPTER_REWARD_DOUBLE_COUNT, ChapterManager.Instance.ResultDoubleCount);
        // The robots were missing before the answer and must be there now, so features open by the
        // new progress without another start. The list of unlocks still to be shown must stay
        // empty all the same.
        Assert.NotEmpty(RobotDataManager.Instance.Robots);
        Assert.True(DiceGameManager.Instance.IsOpen);
        Assert.Empty(FunctionUnlockWrapper.waitShowUnlockList);
        game.Host.Run(1);
        List<Text> shown = [];
        UIManager.Instance.GetOpenPanel<UIMain>()!.PanelObj!.GetAllBelow(shown);
        // The first argument is the set that has to be contained in the second. The open lobby
        // must show the new name and money, whatever other texts it has.
        Assert.Superset(new HashSet<string> { "Nova", "777" }, shown.Select(static text => text.Content).ToHashSet());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("btn_no", false), InlineData("btn_yes", true)]
    public void Without_a_network_the_player_is_asked_and_the_game_starts_whatever_he_answers(string answer, bool isThere)
    {
        GameRun.MakePlayer(Data, 2);
        using GameRun game = new(Data);
        using Socket site = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Port 0 lets the system choose a free one. A socket that is bound but not listening keeps
        // the port and refuses connections, which looks to the game like a missing network.
        site.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        NetworkChecker.Sites = [$"http://{site.LocalEndPoint}"];
        game.WaitFor<UIMessageBox>();
        Assert.False(UIManager.Instance.IsPanelOpen<UIMain>());
        if (isThere)
        {
            site.Listen();
            // The site answers one client with 404. Any reply proves that there is a network, so
            // an error status has to do as well.
            site.AcceptAsync().ContinueWith(client => client.Result.Send("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n"u8));
        }
        game.Answer(answer);
        game.WaitFor<UIMain>();
        Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
    }

    [Fact]
    public void A_start_that_fails_can_be_tried_again()
    {
        using GameRun game = StartPlayer();
        int calls = 0;
        GameManager.Init(() =>
        {
            // The first call fails and the second goes through, so the counter reaches 2 only if
            // the answer to the message box runs the callback again. The planted error must be the
            // only one logged.
            if (++calls == 1) throw new InvalidOperationException("planted");
        });
        game.WaitFor<UIMessageBox>();
        game.Answer("btn_yes");
        game.WaitFor(() => calls == 2);
        Assert.Contains("planted", Assert.Single(game.Errors));
    }

    /// <summary>
    /// The game's clock stands at 10:00 on 2026-03-02. A date before that brings a new day and
    /// counts one day played, even if three days lie between. A missing or unreadable date brings
    /// the new day without counting. The same date brings nothing, and neither does a later one,
    /// but that is set back to the present so that the next day comes normally.
    /// </summary>
    [Theory]
    [InlineData(null, true, 0), InlineData("2026-03-02T00:00:01", false, 0), InlineData("2026-03-01T23:59:59", true, 1), InlineData("2026-02-27T10:00:00", true, 1)]
    [InlineData("2026-03-03T00:00:00", false, 0), InlineData("2041-03-02T09:00:00", false, 0), InlineData("abc", true, 0)]
    public void A_new_day_comes_once_for_each_date_and_nobody_waits_for_one_that_a_wrong_clock_has_seen(string? last, bool isNewDay, int playDays)
    {
        using GameRun game = StartPlayer();
        AccountManager account = AccountManager.Instance;
        (account.LastRefreshTime, account.PlayDays, ChapterManager.Instance.ResultDoubleCount) = (last, 0, -1);
        GameManager.CheckPassDays();
        // The -1 set before the call is a mark: any other value shows that the daily reset has
        // run. PlayDays starts from 0, so it shows the increase itself.
        Assert.Equal((isNewDay, playDays), (ChapterManager.Instance.ResultDoubleCount != -1, account.PlayDays));
        Assert.StartsWith(last == "2026-03-02T00:00:01" ? last : "2026-03-02T10:00", account.LastRefreshTime);
        Assert.Empty(game.Errors);
    }

    /// <summary>The game of a player in chapter 2, with its lobby open.</summary>
    GameRun StartPlayer()
    {
        // The saves must be in the folder before the game starts on it. The caller owns the game
        // that is returned and has to dispose it.
        GameRun.MakePlayer(Data, 2);
        GameRun game = new(Data);
        game.WaitFor<UIBottom>();
        return game;
    }

    static void Copy(string from, string to)
    {
        // Paths below the source are kept, so a file a/b under from becomes a/b under to.
        // File.Copy doesn't overwrite here and throws if the target exists, so the target has to
        // be fresh.
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }
}
