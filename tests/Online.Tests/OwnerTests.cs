using Backend.Tests.SignIn;
using Backend.Tests.Storage;
using Engine.UI;
using GamePlay.Battle;
using GamePlay.Panel;
using Quelto.Plimsa.Core.Extensions;
using static Online.Tests.AccountScreens;

namespace Online.Tests;

/// <summary>Whatever happens to an account happens to the one whose game the player sees, and counts as done only when the server says so.</summary>
public sealed class OwnerTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    /// <summary>After two months the server has forgotten his session, and the new sign-in gets no answer.</summary>
    [Fact]
    public void Who_isnt_signed_in_can_delete_nobody_until_he_is()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string id = Play(home, home.GameFolder, 500, static _ => { });
        home.ForgetSessions();
        home.Faults.Fail("AuthenticateDevice", 9999);
        using GameRun game = OnlineGame.Start(home);
        DeleteInVain(game, "sign22");
        Assert.Contains(id, home.Users());
        home.Faults.Clear();
        game.WaitForCloud();
        Delete(game);
        Assert.DoesNotContain(id, home.Users());
    }

    /// <summary>He has gone over to his platform's account, and the server forgets that session. The device alone would lead to the game that he has left.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_gone_over_never_deletes_the_player_whom_he_has_left(bool isPlaying)
    {
        (string first, string folder, string own) = MakeTwoGames();
        GameRun? game = null;
        if (isPlaying)
        {
            game = OnlineGame.Start(home, folder, "--games-player", "nova");
            game.WaitForCloud();
            // The first question is lost, and the second one comes when he is signed in anew.
            home.Faults.Fail("DeleteAccount");
        }
        home.Faults.Fail("GetCode", 9999);
        home.ForgetSessions();
        using GameRun running = game ?? OnlineGame.Start(home, folder, "--games-player", "nova");
        // Whoever has asked the server can't know what it has done.
        DeleteInVain(running, isPlaying ? "DeletionOpen" : "sign22");
        Assert.Equal((3, 500), Reached);
        Assert.Equal(new HashSet<string> { first, own }, home.Users().Keys.ToHashSet());
        home.Faults.Clear();
        running.WaitForCloud();
        Delete(running);
        Assert.Equal([own], home.Users().Keys);
    }

    /// <summary>He leaves his platform's account for his own game, while somebody holds one record of that account. Nobody gets what is left of it.</summary>
    [Fact]
    public void A_sign_out_that_is_disturbed_gives_nobodys_game_to_another()
    {
        using Holder holder = new();
        (string first, string folder, string own) = MakeTwoGames();
        using (GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova"))
        {
            game.WaitForCloud();
            holder.Hold(Path.Combine(folder, "CloudStorage", nameof(SaveMoneyData).ToSha1() + ".dat"));
            Press<UISetting>(game, "btnLogout");
            Press<UILogin>(game, "btn_back");
            game.WaitFor<UIMain>();
            Assert.Equal((2, 20), Reached);
            MoneyManager.Instance.AddMoney(2, 1, ItemTransactionPlacement.battle_result);
            holder.LetGo();
            game.WaitForCloud();
            Assert.Equal((own, (2, 21)), (GameSaveManager.CurrentUserId, Reached));
            game.Close();
        }
        Assert.Equal([500, 21], new[] { first, own }.Select(user => home.Users(nameof(SaveMoneyData))[user].Record!.Fields["moneys"].StructValue.Fields["2"].NumberValue));
    }

    /// <summary>His platform gives no answer at first. Then it knows him, or his brother, who has a game of his own elsewhere.</summary>
    [Theory]
    [InlineData("nova", 3, 500)]
    [InlineData("mira", 2, 20)]
    public void One_lost_answer_of_the_platform_brings_nobody_into_another_game(string player, int chapter, int gold)
    {
        (_, string folder, _) = MakeTwoGames();
        string brothers = home.GameFolder + "3";
        GameRun.MakePlayer(brothers, 2);
        Play(home, brothers, 7, Link, "mira");
        home.ForgetSessions();
        home.Faults.Fail("GetCode", 2);
        Play(home, folder, 0, _ => Assert.Equal((chapter, gold), Reached), player);
        Play(home, folder, 0, _ => Assert.Equal((chapter, gold), Reached), player);
        Play(home, brothers, 0, static _ => Assert.Equal((2, 7), Reached), "mira");
    }

    /// <summary>What looks like a deletion that had no answer: the server doesn't know him, but only his session is gone.</summary>
    [Fact]
    public void A_forgotten_session_is_no_deleted_account()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        string id = GameSaveManager.CurrentUserId;
        home.ForgetSessions();
        home.Faults.Fail("DeleteAccount");
        Delete(game);
        Assert.DoesNotContain(id, home.Users());
    }

    [Fact]
    public void Who_has_deleted_his_account_begins_anew_although_the_server_falls_silent_after_that()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            home.Faults.Silence("UnlinkDeviceV2", TimeSpan.FromMinutes(5));
            Delete(game);
        }
        home.Faults.Clear();
        using GameRun next = OnlineGame.Start(home);
        next.WaitForCloud();
        Assert.Equal((0, 0), Reached);
    }

    /// <summary>Somebody holds his saves meanwhile, so that they can't leave their place. Nobody asks him whether to keep what he has deleted.</summary>
    [Fact]
    public void Who_has_deleted_his_account_begins_anew_although_his_files_are_still_there()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string barrier = Path.Combine(home.GameFolder, "DeletedSaves"), id;
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            id = GameSaveManager.CurrentUserId;
            File.WriteAllText(barrier, "");
            Delete(game);
            Assert.True(LocalSaveService.HasLocalData(id));
        }
        File.Delete(barrier);
        using GameRun next = OnlineGame.Start(home);
        next.WaitForCloud();
        Assert.Equal((0, 0), Reached);
        Assert.False(LocalSaveService.HasLocalData(id));
    }

    /// <summary>He has ended the program while he waited. Nobody asks him whether to keep what he has deleted.</summary>
    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 2, 20)]
    public void Who_deletes_his_account_has_deleted_it_although_the_game_dies_before_the_answer(bool hasGoneOver, int chapter, int gold)
    {
        string folder = home.GameFolder, dead = folder + "-dead";
        if (hasGoneOver) folder = MakeTwoGames().Folder;
        else
        {
            GameRun.MakePlayer(folder, 3);
            Play(home, folder, 500, static _ => { });
        }
        using (GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova"))
        {
            game.WaitForCloud();
            home.Answering = call =>
            {
                if (call.Contains("/DeleteAccount:", StringComparison.Ordinal)) CopyFolder(folder, dead);
            };
            Delete(game);
        }
        home.Answering = null;
        using GameRun next = OnlineGame.Start(home, dead, "--games-player", "nova");
        next.WaitForCloud();
        Assert.Equal((chapter, gold), Reached);
    }

    /// <summary>
    /// He has waited in vain for the answer. As soon as the server tells that he is gone, it is as if he had had it. Only who has played on is asked whether to
    /// keep anything.
    /// </summary>
    [Theory]
    [InlineData(false, "restarts", 0, 0)]
    [InlineData(false, "fights", 0, 0)]
    [InlineData(true, "tries again", 2, 20)]
    public void An_account_that_was_deleted_without_an_answer_comes_back_to_nobody(bool hasGoneOver, string what, int chapter, int gold)
    {
        (string first, string folder, string own) = MakeTwoGames();
        if (!hasGoneOver) folder = home.GameFolder;
        GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova");
        try
        {
            game.WaitForCloud();
            home.Faults.LoseAnswer("DeleteAccount");
            home.Faults.Fail(hasGoneOver ? "GetCode" : "AuthenticateDevice", 9999);
            DeleteInVain(game, "DeletionOpen");
            Assert.Equal((3, 500), Reached);
            if (what == "restarts")
            {
                game.Close();
                game.Dispose();
            }
            if (what == "fights")
            {
                UIManager.Instance.GetOpenPanel<UIMain>()!.OnClickPlay(EDiff.Normal);
                game.WaitFor<UIBattlePanel>();
            }
            home.Faults.Clear();
            if (what == "restarts") game = OnlineGame.Start(home, folder, "--games-player", "nova");
            if (what == "fights")
            {
                game.WaitFor(static () => GameSaveManager.Instance.IsMergeWaiting);
                BattleManager.Instance.ExitBattle();
                game.WaitFor<UIMessageBox>();
                game.Answer("btn_no");
            }
            // He means the account that he sees, and not the one that comes.
            if (what == "tries again") PressDelete(game);
            game.WaitFor(() => GameSaveManager.Instance.CloudReady && GameSaveManager.CurrentUserId != first);
            game.WaitFor(() => chapter == 0 ? UIManager.Instance.IsPanelOpen<UIBattlePanel>() : UIManager.Instance.IsPanelOpen<UIMain>());
            game.Host.Run(1);
            Assert.Equal((chapter, gold), Reached);
            Assert.False(game.Host.IsOver || UIManager.Instance.IsPanelOpen<UIMessageBox>());
            Assert.Equal(hasGoneOver, GameSaveManager.CurrentUserId == own);
            Assert.Contains(GameSaveManager.CurrentUserId, home.Users());
            Assert.Equal(what == "fights", LocalSaveService.HasLocalData(first));
        }
        finally { game.Dispose(); }
    }

    /// <summary>What was on its way to the cloud when he pressed waits until the deletion has had its time. It knows nothing newer.</summary>
    [Fact]
    public void A_pull_that_waits_for_a_deletion_doesnt_answer_it()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        string first = GameSaveManager.CurrentUserId;
        home.Faults.LoseAnswer("DeleteAccount");
        home.Faults.Fail("AuthenticateDevice", 9999);
        PressDelete(game);
        game.WaitFor(() => !home.Users().ContainsKey(first));
        Task<bool> pull = GameSaveManager.Instance.InitCloudAsync();
        WaitInVain(game, "DeletionOpen");
        home.Faults.Clear();
        game.WaitFor(() => pull.IsCompleted && (GameSaveManager.Instance.HasNewAccount || GameSaveManager.CurrentUserId != first));
        Assert.False(GameSaveManager.Instance.HasNewAccount);
        Assert.Equal((0, 0), Reached);
    }

    /// <summary>Whoever plays on has never asked to lose that: should the server be set up anew meanwhile, and so not know him, he is asked.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whose_deletion_never_arrived_keeps_all_that_he_earns_after_it(bool isServerNew)
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string id;
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            id = GameSaveManager.CurrentUserId;
            home.Faults.Fail("DeleteAccount", 9999);
            DeleteInVain(game, "DeletionOpen");
            home.StopServer();
            MoneyManager.Instance.AddMoney(2, 500, ItemTransactionPlacement.battle_result);
            game.Close();
        }
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor<UIMain>();
            Assert.Equal((3, 500), Reached);
            MoneyManager.Instance.AddMoney(2, 20, ItemTransactionPlacement.battle_result);
            if (isServerNew)
            {
                home.LoseServer();
                game.WaitFor<UIMessageBox>();
                game.Answer("btn_yes");
            }
            else home.StartServer();
            game.WaitForCloud();
            Assert.Equal((!isServerNew, (3, 520)), (GameSaveManager.CurrentUserId == id, Reached));
            Assert.False(GameSaveManager.AwaitsDeletion);
            game.Close();
        }
        using GameRun other = OnlineGame.Start(home, OnlineGame.AddDevice(home));
        other.WaitForCloud();
        Assert.Equal((3, 520), Reached);
    }

    [Fact]
    public void A_link_whose_answer_was_lost_is_there()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using GameRun game = OnlineGame.Start(home, null, "--games-player", "nova");
        game.WaitForCloud();
        home.Faults.LoseAnswer("LinkGoogleWithCode");
        Link(game);
    }

    /// <summary>A short one. Start this assembly as a program for many long ones.</summary>
    [Fact]
    public void Whatever_two_players_do_on_two_devices_each_keeps_his_account()
    {
        try { Assert.Null(Schedules.AccountSchedule.Run(7, 8)); }
        finally { Schedules.AccountSchedule.EndDevices(); }
    }

    /// <summary>Two devices with a game each; the second has gone over to the first one's.</summary>
    (string First, string Folder, string Own) MakeTwoGames()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string first = Play(home, home.GameFolder, 500, Link), folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        string own = Play(home, folder, 20, static _ => { });
        Play(home, folder, 0, GoOver);
        return (first, folder, own);
    }

    static void CopyFolder(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // The running game holds one, and what it has just written takes its place meanwhile.
            try { File.Copy(file, copy); }
            catch (IOException) { }
        }
    }

    static void DeleteInVain(GameRun game, string told)
    {
        PressDelete(game);
        WaitInVain(game, told);
    }

    static void WaitInVain(GameRun game, string told)
    {
        game.Host.WaitFor(static () => UIManager.Instance.IsPanelOpen<UITip>() && !UIManager.Instance.IsPanelOpen<UIWaiting>(), 0.001f);
        Assert.False(game.Host.IsOver);
        Assert.Equal(Utils.GetLanguage(told), UIManager.Instance.GetOpenPanel<UITip>()!.PanelObj!.FindBelow("text")!.Get<Text>()!.Content);
    }
}
