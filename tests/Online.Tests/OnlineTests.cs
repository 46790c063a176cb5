using Backend.Tests.SignIn;
using Engine.UI;
using GamePlay.Panel;
using Microsoft.Extensions.Time.Testing;
using Quelto.Norvek;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Debugger;

namespace Online.Tests;

/// <summary>The whole game beside a real account server.</summary>
public sealed class OnlineTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_new_player_gets_an_account_and_finds_it_again()
    {
        string id;
        using (GameRun game = OnlineGame.Start(home, null, "--chapter", "1"))
        {
            game.WaitForCloud();
            id = UIUserId.GetAvailableUserId()!;
            Assert.Equal(AccountManager.Instance.UserName, NameAtServer(game));
            AccountManager.Instance.UserName = "Nova";
            Assert.Equal("Nova", NameAtServer(game));
            Assert.Equal($"{AccountManager.Instance.PlayerLv}", game.Finish(QueltoPlimsaServices.Get<INorvekServer>().GetQPParamsAsync()).Level);
            // Before that, the next start would lead into the first battle, which puts off the merge.
            game.WaitFor(static () => ChapterManager.Instance.ChapterId == 1);
            game.Host.Pause(true);
            Assert.Empty(game.Errors);
        }
        using (GameRun game = OnlineGame.Start(home, null, "--chapter", "1"))
        {
            game.WaitForCloud();
            Assert.Equal((id, "Nova"), (UIUserId.GetAvailableUserId(), AccountManager.Instance.UserName));
            Assert.Equal((id, "Nova"), (NorvekPackage.ApiService.UserId, NameAtServer(game)));
            home.StopServer();
            AccountManager.Instance.UserName = "Mira";
            game.Host.Pause(true);
        }
        home.StartServer();
        using (GameRun game = OnlineGame.Start(home, null, "--chapter", "1"))
        {
            game.WaitForCloud();
            Assert.Equal("Mira", NameAtServer(game));
            Assert.Empty(game.Errors);
        }
        Assert.Equal(3, home.SignIns.Length);
        Assert.All(home.SignIns[1..], static call => Assert.Contains("SessionRefresh", call));

        // The game tells its name by the way. It has to come there without another change.
        static string? NameAtServer(GameRun game)
        {
            string? name = null;
            game.WaitFor(() => (name = game.Finish(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.DisplayName) == AccountManager.Instance.UserName);
            return name;
        }
    }

    [Fact]
    public void A_player_keeps_his_progress_without_a_server_with_it_and_without_it_again()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        home.StopServer();
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor<UIMain>();
            MoneyManager.Instance.moneys[2] = 1234;
            game.Host.Pause(true);
        }
        home.StartServer();
        string id;
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            id = NorvekPackage.ApiService.UserId!;
            Assert.Equal((id, 2, 1234), Progress());
            MoneyManager.Instance.moneys[2] = 1235;
            game.Host.Pause(true);
            Assert.Empty(game.Errors);
        }
        using (GameRun game = new(home.GameFolder))
        {
            game.WaitFor<UIMain>();
            Assert.Equal((id, 2, 1235), Progress());
        }

        static (string?, int, int) Progress() => (GameSaveManager.CurrentUserId, ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(2));
    }

    [Fact]
    public void Whoever_finds_none_of_his_files_readable_gets_his_game_from_his_account()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string saves;
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            MoneyManager.Instance.AddMoney(2, 1234, ItemTransactionPlacement.battle_result);
            saves = LocalSaveService.GetUserDir(GameSaveManager.CurrentUserId);
            game.Close();
        }
        foreach (string file in Directory.GetFiles(saves)) File.WriteAllBytes(file, new byte[100]);
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMain>() || UIManager.Instance.IsPanelOpen<UIMessageBox>());
            Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
            Assert.Equal((2, 1234), (ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(2)));
        }
    }

    /// <summary>A backup may hold a file in the very moment in which his saves become his account's.</summary>
    [Fact]
    public void What_a_player_earns_while_his_saves_cant_come_to_his_new_account_comes_along()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        home.StopServer();
        using GameRun game = OnlineGame.Start(home);
        string file = Path.Combine(LocalSaveService.GetUserDir(null), "SaveWeaponData.dat");
        game.WaitFor(() => UIManager.Instance.IsPanelOpen<UIMain>() && File.Exists(file) && File.Exists(file + ".bak"));
        LocalSaveService.Finish();
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (new FileStream(file + ".bak", FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            home.StartServer();
            // Windows doesn't even move their folder.
            game.WaitFor(() => game.Host.Lines.Any(static line =>
                line.Text.Contains("SaveWeaponData stays", StringComparison.Ordinal) || line.Text.Contains("IOException", StringComparison.Ordinal)));
            MoneyManager.Instance.AddMoney(2, 900, ItemTransactionPlacement.battle_result);
        }
        game.WaitForCloud();
        Assert.Equal(900, MoneyManager.Instance.GetMoneyNum(2));
    }

    /// <summary>His device's clock is four years behind.</summary>
    [Fact]
    public void Who_doesnt_hear_the_servers_time_at_once_has_it_within_a_minute()
    {
        using Home later = new(clock: new FakeTimeProvider(new(2030, 3, 2, 10, 0, 0, TimeSpan.Zero)));
        later.Faults.Fail("ServerTime", 9999);
        using GameRun game = OnlineGame.Start(later);
        game.WaitForCloud();
        Assert.Equal(2026, TimeUtils.GetNowDateTime().Year);
        later.Faults.Clear();
        double start = App.Uptime;
        game.WaitFor(static () => TimeUtils.GetNowDateTime().Year == 2030);
        Assert.InRange(App.Uptime - start, 0, 60);
    }

    [Fact]
    public void A_developer_sees_the_calls_over_the_game()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        using GameRun game = OnlineGame.Start(home, null, "--developer", "true");
        game.WaitForCloud();
        Quelto.Plimsa.Debugger.Screen page = new(DebugCustomUtility.Pages.Single(static page => page.GetTitle() == "Account server"));
        SceneObject sdk = QueltoPlimsaServices.Get<IAppLifecycleService>().Owner;
        foreach (bool isShown in (bool[])[true, false])
        {
            page.Prepare();
            Assert.IsType<Switch>(Assert.Single(page.Widgets)).Turn();
            game.Host.Run(0.5);
            Assert.Equal(isShown, sdk.FindBelow("NorvekProfiler")!.IsActive);
        }
        Assert.Equal("Norvek Profiler", sdk.FindBelow("title")!.Get<Text>()!.Content);
    }

    [Fact]
    public void Without_saves_and_server_the_player_may_try_again()
    {
        home.StopServer();
        using GameRun game = OnlineGame.Start(home);
        game.WaitFor<UIMessageBox>();
        Assert.False(UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
        home.StartServer();
        game.WaitFor(() =>
        {
            if (UIManager.Instance.IsPanelOpen<UIMessageBox>()) game.Answer("btn_yes");
            return GameSaveManager.Instance.CloudReady;
        });
    }

    [Fact]
    public void A_deleted_account_is_gone_with_its_saves_and_the_device_gets_another()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string id;
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            id = GameSaveManager.CurrentUserId;
            IAccountService account = GameSaveManager.Instance.AccountService!;
            Assert.False(game.Finish(account.UnbindAllAndLogoutAsync(false, false)), "Nothing else would lead back to the account.");
            Assert.True(game.Finish(account.DeleteAccountAsync()));
            GameManager.ClearStatus();
            Assert.True(game.Finish(account.UnbindAllAndLogoutAsync(true, true)));
            // What the game was still asking for the deleted account is refused.
            Assert.All(game.Errors, static error => Assert.Contains("no living session", error, StringComparison.Ordinal));
        }
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            Assert.NotEqual(id, GameSaveManager.CurrentUserId);
            Assert.Equal(0, ChapterManager.Instance.ChapterId);
            Assert.Empty(game.Errors);
        }
    }

    [Fact]
    public void The_servers_time_holds_and_nobody_waits_for_what_a_wrong_clock_has_seen()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Func<string?, string, HeadlessHost> make = GameRun.MakeHost;
        GameRun.MakeHost = static (data, content) =>
        {
            HeadlessHost host = new(data, content);
            host.SetClock(new(2050, 1, 1, 0, 0, 0, TimeSpan.Zero));
            return host;
        };
        using GameRun game = OnlineGame.Start(home);
        GameRun.MakeHost = make;
        game.WaitFor(() => GameSaveManager.Instance.CloudReady && Utils.GetTimeNow().Year < 2050);
        SavePowerData power = game.Finish(GameSaveManager.Instance.GetData<SavePowerData>());
        Assert.InRange(power.lastAutoAddTime, 0, Utils.GetTime());
    }

    [Fact]
    public void A_clock_behind_the_servers_doesnt_begin_the_players_events_anew()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(static () => AccountManager.Instance.PlayerLv = 20);
        long end = Play(static () => PetManager.Instance.PetLotteryTotalNum = 7);
        Assert.Equal(end, Play(static () => Assert.Equal(7, PetManager.Instance.PetLotteryTotalNum)));

        long Play(Action play)
        {
            using GameRun game = OnlineGame.Start(home);
            game.WaitForCloud();
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMain>() && QueltoPlimsaServices.Get<ITrustedTimeService>().Trusted);
            // Countdowns look at the clock once a second.
            game.Host.Run(3);
            play();
            game.Host.Pause(true);
            return LimitedTimeActivityManager.Instance.GetFinishTime(EFunction.PetLottery);
        }
    }
}
