using Backend.Tests.SignIn;
using GamePlay.Panel;

namespace Online.Tests;

/// <summary>The player's progress follows him, whatever happens on the way.</summary>
public sealed class TwoDeviceTests : IDisposable
{
    readonly Home home = new();
    readonly Func<string?, string, HeadlessHost> makeHost = GameRun.MakeHost;

    /// <summary>The devices' clocks go right. Otherwise events would begin anew, and pay, whenever the server tells its time.</summary>
    public TwoDeviceTests() => GameRun.MakeHost = (data, content) =>
    {
        HeadlessHost host = makeHost(data, content);
        host.SetClock(DateTimeOffset.UtcNow);
        return host;
    };

    public void Dispose()
    {
        GameRun.MakeHost = makeHost;
        home.Dispose();
    }

    [Fact]
    public void Who_goes_on_at_another_device_and_comes_back_finds_his_last_battle()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        (int, int, int, int) last = Play(null);
        string second = OnlineGame.AddDevice(home);
        for (int i = 0; i < 2; i++)
        {
            last = Play(second, last);
            last = Play(null, last);
        }
    }

    /// <summary>Each start of the game comes a little further before it is killed.</summary>
    [Fact]
    public void An_old_players_saves_come_to_his_account_whole_however_often_the_game_is_killed()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using (GameRun game = new(home.GameFolder))
        {
            Assert.True(game.WaitFor<UIMain>());
            AccountManager.Instance.PlayerLv = 19;
            Fight();
            game.Close();
        }
        (int, int, int, int) expected;
        // Events that are new to him at this level begin, and pay, with the next start.
        using (GameRun game = new(home.GameFolder))
        {
            Assert.True(game.WaitFor<UIMain>());
            game.Host.Run(1);
            expected = Progress;
            game.Close();
        }
        for (int frames = 40; frames < 700; frames += frames / 3)
        {
            using GameRun game = OnlineGame.Start(home);
            int left = frames;
            game.WaitFor(() => left-- == 0);
            if (UIManager.Instance.IsPanelOpen<UIMain>()) Assert.Equal(expected, Progress);
        }
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            Assert.Equal(expected, Progress);
            game.Close();
        }
        Assert.Equal(20, expected.Item1);
        Play(OnlineGame.AddDevice(home), expected);
        using GameRun local = new(home.GameFolder);
        Assert.True(local.WaitFor<UIMain>());
        Assert.Equal(expected, Progress);
    }

    /// <summary>A short one. Start this assembly as a program for many long ones.</summary>
    [Fact]
    public void Whatever_happens_to_two_devices_their_records_are_of_one_moment() => Assert.Null(Schedules.Schedule.Run(7, 8));

    /// <summary>Level, chapter, gold and the levels of all parts.</summary>
    static (int, int, int, int) Progress =>
        (AccountManager.Instance.PlayerLv, ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(2), EquipManager.Instance.equipPartLvs.Values.Sum());

    /// <summary>Plays until the window is closed, and gives the progress then.</summary>
    (int, int, int, int) Play(string? folder, (int, int, int, int)? expected = null)
    {
        using GameRun game = OnlineGame.Start(home, folder);
        game.WaitForCloud();
        Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>), OnlineGame.Errors(game));
        if (expected != null) Assert.Equal(expected, Progress);
        Fight();
        (int, int, int, int) reached = Progress;
        game.Close();
        // What a device has noted after its last push makes way for the other one's progress, which the log tells as an error.
        Assert.DoesNotContain(game.Errors, static line => !line.StartsWith("[SequenceConflictResolver]", StringComparison.Ordinal));
        return reached;
    }

    static void Fight()
    {
        AccountManager.Instance.PlayerLv++;
        MoneyManager.Instance.AddMoney(2, 900, ItemTransactionPlacement.battle_result);
        EquipManager.Instance.QuickLvUp();
        MoneyManager.Instance.AddMoney(2, 7, ItemTransactionPlacement.battle_result);
    }
}
