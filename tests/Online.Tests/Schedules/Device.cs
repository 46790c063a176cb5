using GamePlay.Panel;
using Quelto.Norvek.Storage;

namespace Online.Tests.Schedules;

/// <summary>
/// A device in a process of its own. It does what it is told, a line each time, and answers with the battles that three of its records come from:
/// of one moment, all are the same.
/// </summary>
static class Device
{
    const int Piece = 4001;

    static readonly Lock LogLock = new();
    static GameRun? game;
    static int daysAhead;

    public static void Run(string folder, string address)
    {
        GameRun.MakeHost = (data, content) =>
        {
            HeadlessHost host = new(data, content);
            host.SetClock(DateTimeOffset.UtcNow.AddDays(daysAhead));
            Log.Written += (_, text) => Note(folder, text);
            return host;
        };
        while (Console.ReadLine()?.Split(' ') is [var order, .. var rest])
        {
            int number = rest is [var text] ? int.Parse(text) : 0;
            Note(folder, $"--- {order} {number}");
            try
            {
                if (order == "make") Make(folder, number);
                else if (order == "ahead") daysAhead = number;
                else if (order == "start")
                {
                    game ??= OnlineGame.Start(address, folder, "--chapter", "1");
                    game.WaitFor(IsInLobby);
                }
                else if (game == null) { }
                else if (order == "play") Fight(number);
                else if (order == "wait") Pass(number);
                else if (order == "settle") Settle();
                else if (order == "close") Close();
                Console.WriteLine(game == null ? "-" : $"{Found} {GameSaveManager.Instance.CloudReady}");
            }
            catch (Exception exception) { Console.WriteLine("! " + exception.ToString().ReplaceLineEndings(" | ")); }
        }
    }

    /// <summary>The log of all its games.</summary>
    public static string LogOf(string folder) => folder + ".log";

    static void Note(string folder, string text)
    {
        lock (LogLock) File.AppendAllText(LogOf(folder), $"{DateTime.Now:HH:mm:ss.fff} {text}\n");
    }

    /// <summary>A player who has fought that battle without an account.</summary>
    static void Make(string folder, int battle)
    {
        GameRun.MakePlayer(folder, 2);
        using GameRun local = new(folder);
        local.WaitFor<UIMain>();
        Fight(battle);
        local.Close();
    }

    /// <summary>A new device has to wait for the server, which may answer too late on a busy machine. Its player tries again.</summary>
    static bool IsInLobby()
    {
        if (UIManager.Instance.IsPanelOpen<UIMessageBox>()) game!.Answer("btn_yes");
        return UIManager.Instance.IsPanelOpen<UIMain>();
    }

    static string Found
    {
        get
        {
            int[] found = [TestManager.Instance.A, MoneyManager.Instance.GetMoneyNum(Piece), AccountManager.Instance.Score];
            return found.Distinct().Count() == 1 ? $"{found[0]}" : string.Join('/', found);
        }
    }

    static void Fight(int battle)
    {
        TestManager.Instance.A = TestManager.Instance.B = battle;
        MoneyManager.Instance.moneys[Piece] = battle;
        MoneyManager.Instance.Save();
        AccountManager.Instance.Score = battle;
    }

    static void Pass(int tenths)
    {
        double until = Time.Elapsed + tenths / 10.0;
        game!.WaitFor(() => Time.Elapsed >= until);
    }

    /// <summary>Until the cloud holds what this device holds.</summary>
    static void Settle() =>
        game!.WaitFor(static () => GameSaveManager.Instance.CloudReady && SyncedStorageSerializer.IsUnchangedSinceAncestor(GameSaveManager.Instance.GetData<TestData>().Result));

    static void Close()
    {
        game!.Close();
        game!.Dispose();
        game = null;
    }
}
