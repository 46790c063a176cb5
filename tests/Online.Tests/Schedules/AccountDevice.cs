using System.Diagnostics;
using Backend.Tests.Storage;
using Engine.UI;
using GamePlay.Battle;
using GamePlay.Panel;
using Quelto.Norvek.Storage;
using Structure;

namespace Online.Tests.Schedules;

/// <summary>
/// A device whose player does with his account what comes to his mind, through the buttons that he has for it. It answers with whose game is on the screen, the
/// mark of that game, whether the cloud has it, and what the player has read and answered. While it plays nothing may stand there that belongs to a game that
/// has made way, and no cover may stay too long. It can die at any line of its log, and whenever it is about to write who plays here, or who is signed in.
/// </summary>
static class AccountDevice
{
    /// <summary>Games without a mark have just begun.</summary>
    public const int FirstMark = 100;

    /// <summary>In place of the name of a file.</summary>
    public const string Here = "here";

    const string Unfinished = ".tmp";

    /// <summary>What the busy machine may take longer.</summary>
    const double Slack = 4;

    /// <summary>How long somebody waits for his lobby who isn't told to wait.</summary>
    const double Patience = 12;

    static readonly HashSet<string> Told = [];

    // Somebody else holds a file of the storage, until the next order comes.
    static readonly Holder Scanner = new();
    static GameRun? game;
    static EquipData? piece;
    static string folder = "", address = "", order = "", user = "default";
    static int nextMark;

    // So many lines from now it dies: there, or when it next writes a file of this name.
    static int left;
    static string? lastFile;

    static double coveredSince, lastFrame;

    static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
    static UIManager Screens => UIManager.Instance;
    static bool IsCovered => Screens.IsPanelOpen<UIWaiting>();

    public static void Run()
    {
        GameRun.MakeHost = static (data, content) =>
        {
            HeadlessHost host = new(data, content);
            host.SetClock(DateTimeOffset.UtcNow);
            Log.Written += static (_, text) =>
            {
                Note(text);
                Age(text);
            };
            return host;
        };
        while (Console.ReadLine()?.Split(' ') is { } words)
        {
            foreach (string barrier in Directory.Exists(folder) ? Directory.GetDirectories(folder, "*" + Unfinished) : []) Directory.Delete(barrier);
            if (words is ["die", var life, var file, .. var last]) (left, lastFile, words) = (int.Parse(life), file == Here ? null : file, last);
            Scanner.LetGo();
            if (words is ["hold", var held, .. var whileHeld])
            {
                Scanner.Hold(Path.Combine(folder, "CloudStorage", held));
                words = whileHeld;
            }
            (string what, string[] rest) = (words[0], words[1..]);
            order = what;
            Told.Clear();
            if (game != null && Tip is { } read) read.Content = "";
            try
            {
                if (what == "home") (folder, address, nextMark) = (rest[0], rest[1], int.Parse(rest[2]));
                Note($"--- {what} {string.Join(' ', rest)}");
                if (what == "make") Make(int.Parse(rest[0]));
                else if (what == "start") Start(rest[0], AnswerOf(rest));
                else if (what == "end") End();
                else if (game != null) Play(what, rest);
                // Who has lived through it doesn't die while he waits for the next order.
                (left, lastFile) = (0, null);
                Console.WriteLine(Describe());
            }
            catch (Exception exception) { Console.WriteLine("! " + exception.ToString().ReplaceLineEndings(" | ")); }
        }
    }

    static void Age(string text)
    {
        if (lastFile != null && text.Contains("could not be written", StringComparison.Ordinal)) Process.GetCurrentProcess().Kill();
        if (Interlocked.Decrement(ref left) != 0) return;
        if (lastFile == null) Process.GetCurrentProcess().Kill();
        // Each file is written beside the old one first. Where a folder has that name it can't be, and the log says so at once.
        else Directory.CreateDirectory(Path.Combine(folder, lastFile + Unfinished));
    }

    static void Note(string text)
    {
        lock (Told) File.AppendAllText(Device.LogOf(folder), $"{DateTime.Now:HH:mm:ss.fff} {text}\n");
    }

    /// <summary>When it is closed, whose game it was.</summary>
    static string Describe()
    {
        if (game != null)
        {
            user = GameSaveManager.CurrentUserId;
            if (GameSaveManager.AwaitsDeletion) Told.Add("awaits");
        }
        return $"{user} {(game == null ? "0 False" : $"{TestManager.Instance.B} {GameSaveManager.Instance.CloudReady}")} {string.Join(',', Told)}";
    }

    /// <summary>A player who has played without an account.</summary>
    static void Make(int mark)
    {
        GameRun.MakePlayer(folder, 2);
        game = new(folder);
        game.WaitFor<UIMain>();
        TestManager.Instance.B = mark;
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 5000, ItemTransactionPlacement.battle_result);
        End();
    }

    static void Start(string player, string answer)
    {
        if (game != null) return;
        game = OnlineGame.Start(address, folder, "--games-player", player, "--chapter", "1");
        GoToLobby(answer);
    }

    static string AnswerOf(string[] order) => order is [.., "no"] ? "no" : "yes";

    static void End()
    {
        if (game == null) return;
        if (!game.Host.IsOver) game.Close();
        user = GameSaveManager.CurrentUserId;
        game.Dispose();
        (game, piece) = (null, null);
    }

    static void Play(string what, string[] rest)
    {
        string answer = AnswerOf(rest);
        if (!GoToLobby(answer)) return;
        if (what == "earn") MoneyManager.Instance.AddMoney(MoneyType.Gold, 500, ItemTransactionPlacement.battle_result);
        else if (what == "buy") Buy();
        else if (what == "wait") Pass(int.Parse(rest[0]) / 10.0);
        else if (what == "settle") Settle(answer);
        else if (what == "link" && Press<UISetting>("btnBindGoogle")) Press<UILogin>("btn_google");
        else if (what == "leave" && Press<UISetting>("btnLogout") && rest[0] == "google") Press<UILogin>("btn_google");
        else if (what == "delete" && Press<UISetting>("btnDel")) Delete();
        if (game != null && what != "buy") GoToLobby(answer);
    }

    /// <summary>He raises a piece of gear, and leaves its screen open for whatever comes.</summary>
    static void Buy()
    {
        if (EquipManager.Instance.GetEquipDatas().Count == 0) EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(ConfigData.EquipTemplate.Keys.First()));
        piece = EquipManager.Instance.GetEquipDatas()[0];
        Screens.OpenPanel<UIEquipDetail>(piece, true);
        Pass(1);
        Press<UIEquipDetail>("btn_upgrade");
    }

    static void Delete()
    {
        Pass(0.5);
        if (TextOfQuestion("txt_tittle") != Utils.GetLanguage("sign7")) return;
        game!.Answer("btn_yes");
        Pass(0.2);
        while (IsCovered) Frame();
        if (TextOfQuestion("txt_tittle") != Utils.GetLanguage("sign7")) return;
        game.Answer("btn_yes");
        Frame();
        Told.Add("deleted");
        End();
    }

    /// <summary>Until the cloud has what he has just earned. Only then it is sure that the server knows him.</summary>
    static void Settle(string answer)
    {
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 1, ItemTransactionPlacement.battle_result);
        for (double end = Now + 60; !HasArrived(); Frame())
        {
            if (Now > end) throw new TimeoutException("The cloud doesn't come back.");
            GoToLobby(answer);
        }

        static bool HasArrived() =>
            GameSaveManager.Instance.CloudReady && SyncedStorageSerializer.IsUnchangedSinceAncestor(GameSaveManager.Instance.GetData<SaveMoneyData>().Result);
    }

    static void Pass(double seconds)
    {
        for (double end = Time.Elapsed + seconds; Time.Elapsed < end; Frame()) { }
    }

    /// <summary>False when there is none, or nothing comes of it.</summary>
    static bool Press<T>(string button) where T : UIPanelBase, new()
    {
        if (typeof(T) == typeof(UISetting)) Screens.OpenPanel<UISetting>();
        Pass(1);
        if (Screens.GetOpenPanel<T>()?.PanelObj!.FindBelow(button)?.Get<MButton>() is not { IsAtWork: true } found) return false;
        found.Click();
        Pass(0.2);
        while (game is { Host.IsOver: false } && IsCovered) Frame();
        return true;
    }

    /// <summary>Whatever is in his way. False when only the server could bring him there.</summary>
    /// <param name="answer">To all that he is asked.</param>
    static bool GoToLobby(string answer)
    {
        for (double end = Now + Patience; Now < end; Frame())
        {
            if (IsCovered) end = Now + Patience;
            else if (Screens.IsPanelOpen<UIMessageBox>()) Answer(answer);
            else if (BattleManager.Instance is { inBattle: true })
            {
                ChapterManager.Instance.ChapterId = Math.Max(1, ChapterManager.Instance.ChapterId);
                BattleManager.Instance.ExitBattle();
            }
            else if (Screens.IsPanelOpen<UILogin>() && !Screens.IsPanelOpen<UILoadingWaiting>()) Press<UILogin>("btn_back");
            else if (Screens.IsPanelOpen<UIMain>() && GameManager.HasStarted)
            {
                if (TestManager.Instance.B >= FirstMark) return true;
                TestManager.Instance.B = nextMark++;
                // Else a game that dies at once looks like another one that has begun.
                GameSaveManager.Instance.FlushAllToLocal();
                return true;
            }
        }
        Told.Add("stuck");
        return false;
    }

    static void Answer(string answer)
    {
        if (TextOfQuestion("txt_tittle") is not { } title) return;
        if (title == Utils.GetLanguage("LoginDesc7"))
        {
            Told.Add(answer == "yes" ? "kept" : "anew");
            if (answer == "yes" && TextOfQuestion("txt_content")!.StartsWith(Utils.GetLanguage("LoginDesc11"), StringComparison.Ordinal)) Told.Add("replaced");
        }
        else if (title != Utils.GetLanguage("LoginDesc1")) answer = "yes";
        else if (answer == "yes" && TextOfQuestion("txt_content") == Utils.GetLanguage("LoginDesc18")) Told.Add("joined");
        game!.Answer("btn_" + answer);
        Pass(0.6);
    }

    static Text? Tip => Screens.GetOpenPanel<UITip>()?.PanelObj!.FindBelow("text")!.Get<Text>();
    static string? TextOfQuestion(string part) => Screens.GetOpenPanel<UIMessageBox>()?.PanelObj!.FindBelow(part)?.Get<Text>()!.Content;

    /// <summary>While he waits the game's time is the real one: the limits of the calls are.</summary>
    static void Frame()
    {
        Thread.Sleep(1);
        double now = Now, passed = now - lastFrame;
        lastFrame = now;
        game!.Host.Frame(IsCovered ? (float)Math.Min(passed, 0.1) : 1 / 60f);
        if (Tip?.Content == Utils.GetLanguage("sign12")) Told.Add("linked");
        if (!IsCovered) coveredSince = now;
        double limit = order == "delete" ? 20 : order == "leave" ? 15 : 120;
        if (now - coveredSince > limit + Slack) throw new TimeoutException($"A cover stays for more than {limit} s.");
        if (GameManager.HasStarted && !IsCovered && Screens.IsPanelOpen<UIEquipDetail>()
            && !EquipManager.Instance.GetEquipDatas().Exists(static one => ReferenceEquals(one, piece)))
            throw new InvalidOperationException("The open screen sells something in a game that is gone.");
    }
}
