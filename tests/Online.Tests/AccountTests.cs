using Backend.Tests.SignIn;
using Engine.Input;
using GamePlay.Panel;
using Grpc.Core;
using Quelto.Norvek;
using static Online.Tests.AccountScreens;

namespace Online.Tests;

/// <summary>A player takes his progress to other devices by his platform's account, through the buttons that he has for it.</summary>
public sealed class AccountTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_platforms_account_brings_the_progress_to_another_device_and_leaves_that_ones_own_alone()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string first = Play(home.GameFolder, 500, Link);

        string folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        string own = Play(folder, 20, static game =>
        {
            GoOver(game);
            Press<UISetting>(game, "btnLogout");
            Press<UILogin>(game, "btn_back");
            game.WaitFor<UIMain>();
            // Nothing of the account that he has left.
            Assert.Equal((2, 20), Reached);
            game.WaitForCloud();
            Assert.Equal((2, 20), Reached);

            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_back");
            game.WaitFor<UIMain>();
            Assert.Equal((2, 20), Reached);
        });
        Assert.NotEqual(first, own);

        // Months later the server has forgotten the session, and the device could only sign in its own player.
        Play(folder, 0, GoOver);
        home.ForgetSessions();
        Assert.Equal(first, Play(folder, 0, static _ => Assert.Equal((3, 500), Reached)));
    }

    /// <summary>It is no error when a player has gone over to another account before the server hears of the session that he leaves.</summary>
    [Fact]
    public void A_session_may_end_before_the_server_hears_of_it()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        home.Faults.Fail("OnSessionInit", 1, StatusCode.Unauthenticated);
        Play(home.GameFolder, 500, static _ => { });
    }

    [Fact]
    public void Who_links_his_account_finds_his_game_elsewhere_although_this_device_dies()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using (GameRun game = OnlineGame.Start(home, null, "--games-player", "nova"))
        {
            game.WaitForCloud();
            game.WaitFor<UIMain>();
            MoneyManager.Instance.AddMoney(2, 500, ItemTransactionPlacement.battle_result);
            Link(game);
        }
        string folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        Play(folder, 20, GoOver);
    }

    /// <summary>Two players with an account each share a device.</summary>
    [Fact]
    public void Who_signs_in_as_somebody_else_after_a_sign_out_stays_that_one_until_he_signs_out_again()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, Link);
        string folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        Play(folder, 20, Link, "mira");
        Play(folder, 0, static game =>
        {
            Press<UISetting>(game, "btnLogout");
            Press<UILogin>(game, "btn_google");
            game.WaitFor<UIMain>();
            Assert.Equal((3, 500), Reached);
        });
        home.ForgetSessions();
        Play(folder, 0, static game =>
        {
            Assert.Equal((3, 500), Reached);
            Press<UISetting>(game, "btnLogout");
            Press<UILogin>(game, "btn_back");
            game.WaitFor<UIMain>();
            Assert.Equal((2, 20), Reached);
        });
    }

    /// <summary>Nothing of his new game has come to the cloud yet when another device links the same player of the platform.</summary>
    [Fact]
    public void Who_has_begun_at_a_new_account_keeps_it_before_his_first_save_is_there()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, static _ => { });
        string folder = home.GameFolder + "2", id;
        GameRun.MakePlayer(folder, 2);
        Play(folder, 20, Link, "mira");
        using (GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova"))
        {
            game.WaitForCloud();
            game.WaitFor<UIMain>();
            Press<UISetting>(game, "btnLogout");
            MButton google = Find<UILogin>(game, "btn_google");
            home.Faults.Fail("SyncedStoragePutObjectsAtomic", 9999);
            google.Click();
            game.WaitFor<UIBattlePanel>();
            id = GameSaveManager.CurrentUserId;
            game.Close();
        }
        home.Faults.Clear();
        using (GameRun game = OnlineGame.Start(home, null, "--games-player", "nova"))
        {
            game.WaitForCloud();
            game.WaitFor<UIMain>();
            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_google");
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMessageBox>() || UIManager.Instance.IsPanelOpen<UIMain>());
            Assert.Equal("nova", home.Users().GetValueOrDefault(id).Player);
        }
    }

    /// <summary>His account was deleted on another device, which then links the same player of the platform. Nothing of his new one has arrived.</summary>
    [Fact]
    public void Who_keeps_his_progress_in_a_new_account_keeps_it_before_his_first_save_is_there()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, Link);
        string folder = home.GameFolder + "2", id;
        GameRun.MakePlayer(folder, 2);
        Play(folder, 20, GoOver);
        using (GameRun game = OnlineGame.Start(home, null, "--games-player", "nova"))
        {
            game.WaitForCloud();
            game.WaitFor<UIMain>();
            Delete(game);
        }
        home.Faults.Fail("OnSessionInit");
        home.Faults.Fail("SyncedStoragePutObjectsAtomic", 9999);
        using (GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova"))
        {
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_yes");
            game.WaitForCloud();
            (id, int chapter) = (GameSaveManager.CurrentUserId, Reached.Item1);
            Assert.Equal(3, chapter);
            game.Close();
        }
        home.Faults.Clear();
        GameRun.MakePlayer(home.GameFolder, 2);
        using (GameRun game = OnlineGame.Start(home, null, "--games-player", "nova"))
        {
            game.WaitForCloud();
            game.WaitFor<UIMain>();
            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_google");
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMessageBox>() || UIManager.Instance.IsPanelOpen<UIMain>());
            Assert.Equal("nova", home.Users().GetValueOrDefault(id).Player);
        }
    }

    /// <summary>His brother has signed in at the platform, who has a game of his own elsewhere.</summary>
    [Fact]
    public void Nobodys_game_comes_to_another_player_of_the_platform()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, Link, "mira");
        string folder = home.GameFolder + "2", brothers = home.GameFolder + "3";
        GameRun.MakePlayer(brothers, 2);
        Play(brothers, 7, Link);
        GameRun.MakePlayer(folder, 2);
        Play(folder, 20, GoOver, "mira");
        home.ForgetSessions();
        Play(folder, 0, static _ => Assert.Equal((2, 20), Reached));
        Play(brothers, 0, static _ => Assert.Equal((2, 7), Reached));
    }

    /// <summary>He was told that it comes back. Perhaps he has deleted the other one to make room for it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_deletes_his_platforms_account_has_his_own_game_again_and_can_link_it_at_once(bool isAnswerLost)
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string first = Play(home.GameFolder, 500, Link);
        string folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        string own = Play(folder, 20, static _ => { });
        Play(folder, 0, GoOver);
        using (GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova"))
        {
            game.WaitForCloud();
            if (isAnswerLost) home.Faults.LoseAnswer("DeleteAccount");
            Delete(game);
        }
        Assert.DoesNotContain(first, home.Users());
        Assert.Equal(own, Play(folder, 0, static game =>
        {
            Assert.Equal((2, 20), Reached);
            Link(game);
        }));
        Assert.Equal("nova", home.Users()[own].Player);
        Assert.Single(home.Users());
    }

    [Fact]
    public void An_account_whose_deletion_had_no_answer_is_gone_all_the_same()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string id = Play(home.GameFolder, 500, static _ => { });
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            home.Faults.LoseAnswer("DeleteAccount");
            Delete(game);
        }
        using GameRun next = OnlineGame.Start(home);
        next.WaitForCloud();
        Assert.NotEqual(id, GameSaveManager.CurrentUserId);
        Assert.Equal((0, 0), Reached);
    }

    /// <summary>His brother's link is still the account's, and the line too bad to tell so.</summary>
    [Fact]
    public void Nobody_hears_that_he_is_linked_when_his_brother_is()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, Link);
        string brothers = home.GameFolder + "2";
        GameRun.MakePlayer(brothers, 2);
        Play(brothers, 20, static game =>
        {
            Link(game);
            // After a sign-out this device no longer knows of the link.
            Press<UISetting>(game, "btnLogout");
            Press<UILogin>(game, "btn_back");
            game.WaitFor<UIMain>();
        }, "mira");
        home.Faults.Fail("GetAccount", 7);
        using GameRun game = OnlineGame.Start(home, brothers, "--games-player", "nova");
        game.WaitForCloud();
        Press<UISetting>(game, "btnBindGoogle");
        Press<UILogin>(game, "btn_google");
        game.WaitFor<UIMessageBox>();
        Assert.Equal((2, 20), Reached);
    }

    [Fact]
    public void Whom_no_platform_knows_is_offered_none_of_its_accounts()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        Assert.False(UIManager.Instance.OpenPanelSync<UISetting>()!.PanelObj!.FindBelow("btnBindGoogle")!.IsActive);
    }

    /// <summary>Nobody is signed in then, as after a sign-out, but his game runs.</summary>
    [Fact]
    public void Who_links_his_account_before_the_server_has_answered_keeps_his_game()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string id = Play(home.GameFolder, 500, static _ => { });
        home.Faults.Fail("SessionRefresh", 9999);
        using (GameRun game = OnlineGame.Start(home, null, "--games-player", "nova"))
        {
            game.WaitFor<UIMain>();
            Press<UISetting>(game, "btnBindGoogle");
            // Without an answer he is told to try again.
            for (int taps = 1; !UIManager.Instance.IsPanelOpen<UIMain>(); taps++)
            {
                Assert.True(taps < 10, OnlineGame.Errors(game));
                MButton google = Find<UILogin>(game, "btn_google");
                if (taps > 1) home.Faults.Fail("SessionRefresh", 0);
                google.Click();
                game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMain>() || UIManager.Instance.IsPanelOpen<UITip>());
            }
            Assert.Equal((id, (3, 500)), (NorvekPackage.ApiService.UserId, Reached));
        }
        Assert.Equal(id, Play(home.GameFolder, 0, static _ => Assert.Equal((3, 500), Reached)));
    }

    /// <summary>The server was set up anew. An account that was deleted on another device looks the same.</summary>
    [Theory]
    [InlineData("btn_yes", 3, 500)]
    [InlineData("btn_no", 0, 0)]
    public void Who_gets_a_new_account_says_himself_whether_his_progress_comes_along(string answer, int chapter, int gold)
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        string id = Play(home.GameFolder, 500, static _ => { });
        home.LoseServer();
        // He closes the question, and finds it again with everything that he has.
        for (int start = 1; start <= 2; start++)
        {
            using GameRun game = OnlineGame.Start(home);
            game.WaitFor<UIMessageBox>();
            Assert.Equal((id, (3, 500)), (GameSaveManager.CurrentUserId, Reached));
            if (start == 1)
            {
                UIManager.Instance.GetOpenPanel<UIMessageBox>()!.OnKey(Key.Escape);
                game.Host.Run(60);
                Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>() || GameSaveManager.Instance.CloudReady);
            }
            else
            {
                game.Answer(answer);
                game.WaitForCloud();
                game.WaitFor(() => chapter == 0 ? UIManager.Instance.IsPanelOpen<UIBattlePanel>() : UIManager.Instance.IsPanelOpen<UIMain>());
                Assert.NotEqual(id, GameSaveManager.CurrentUserId);
                Assert.Equal((chapter, gold), Reached);
            }
            game.Close();
        }
        if (chapter == 0) return;
        string folder = OnlineGame.AddDevice(home);
        using GameRun other = OnlineGame.Start(home, folder);
        other.WaitForCloud();
        Assert.Equal((chapter, gold), Reached);
    }

    /// <summary>He has closed the question about his progress, or the game hasn't found out yet. The platform's account may have another game.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Who_links_a_new_account_is_asked_first_whether_his_progress_comes_along(bool hasAnother, bool isLineBad)
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, static _ => { });
        home.LoseServer();
        string folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        if (hasAnother) Play(folder, 20, Link);
        if (isLineBad) home.Faults.Fail("SyncedStorageSynchronize", 9999);
        using (GameRun game = OnlineGame.Start(home, null, "--games-player", "nova"))
        {
            if (isLineBad) game.WaitFor(static () => NorvekPackage.ApiService.IsUserAuthenticated && UIManager.Instance.IsPanelOpen<UIMain>());
            else
            {
                game.WaitFor<UIMessageBox>();
                game.Answer("btn_close");
            }
            Press<UISetting>(game, "btnBindGoogle");
            if (isLineBad)
            {
                Press<UILogin>(game, "btn_google");
                game.WaitFor<UITip>();
                home.Faults.Clear();
            }
            Press<UILogin>(game, "btn_google");
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_yes");
            if (hasAnother)
            {
                game.WaitFor<UIMessageBox>();
                game.Answer("btn_yes");
                game.WaitFor<UIMain>();
                Assert.Equal((2, 20), Reached);
                Press<UISetting>(game, "btnLogout");
                Press<UILogin>(game, "btn_back");
            }
            game.WaitFor<UIMain>();
            Assert.Equal((3, 500), Reached);
            game.Close();
        }
        if (!hasAnother) Play(folder, 20, GoOver);
    }

    [Fact]
    public void Who_loses_his_account_while_he_plays_is_asked_at_once_and_loses_nothing()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            game.WaitFor<UIMain>();
            home.LoseServer();
            MoneyManager.Instance.AddMoney(2, 500, ItemTransactionPlacement.battle_result);
            // Not while he waits for something else.
            UIWaiting.Show(null);
            game.WaitFor(static () => GameSaveManager.Instance.HasNewAccount);
            game.Host.Run(3);
            Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
            UIManager.Instance.ClosePanel<UIWaiting>();
            game.WaitFor<UIMessageBox>();
            MoneyManager.Instance.AddMoney(2, 20, ItemTransactionPlacement.battle_result);
            game.Answer("btn_yes");
            game.WaitForCloud();
            game.Host.Run(1);
            Assert.Equal((3, 520), Reached);
            MoneyManager.Instance.AddMoney(2, 1, ItemTransactionPlacement.battle_result);
            game.Close();
            Assert.Empty(game.Errors);
        }
        using GameRun other = OnlineGame.Start(home, OnlineGame.AddDevice(home));
        other.WaitForCloud();
        Assert.Equal((3, 521), Reached);
    }

    [Fact]
    public void A_game_with_another_save_key_follows_its_player_to_his_first_account()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using (GameRun game = OnlineGame.Start(home, null, "--save-key", "another"))
        {
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_yes");
            game.WaitForCloud();
            ChapterManager.Instance.ChapterId = 1;
            game.Close();
        }
        using GameRun next = OnlineGame.Start(home);
        next.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMain>() || UIManager.Instance.IsPanelOpen<UIMessageBox>());
        Assert.Equal(3, ChapterManager.Instance.ChapterId);
    }

    /// <summary>The first sign-in after that gets no answer.</summary>
    [Fact]
    public void Who_loses_his_session_on_a_bad_line_gets_another_while_he_plays()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        home.ForgetSessions();
        home.Faults.Fail("SessionRefresh", 6);
        MoneyManager.Instance.AddMoney(2, 500, ItemTransactionPlacement.battle_result);
        game.WaitFor(static () => !GameSaveManager.Instance.CloudReady);
        game.WaitForCloud();
    }

    [Fact]
    public void A_push_that_a_sign_out_cuts_short_is_no_failure()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, static game =>
        {
            Task push = GameSaveManager.Instance.FlushAllToCloud();
            Assert.False(push.IsCompleted);
            Task end = NorvekPackage.ApiService.LogoutAsync(false);
            game.WaitFor(() => push.IsCompleted && end.IsCompleted);
        });
    }

    [Fact]
    public void What_is_on_its_way_when_a_player_signs_out_follows_him_to_his_other_device()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        Play(home.GameFolder, 500, static game =>
        {
            game.Finish(GameSaveManager.Instance.AccountService!.FlushDirtyAsync());
            MoneyManager.Instance.AddMoney(2, 20, ItemTransactionPlacement.battle_result);
            GameSaveManager.Instance.FlushDirtyToCloudNow();
            Task end = GameSaveManager.Instance.AccountService!.LogoutAsync();
            game.WaitFor(() => end.IsCompleted);
        });
        using GameRun other = OnlineGame.Start(home, OnlineGame.AddDevice(home));
        other.WaitForCloud();
        Assert.Equal((3, 520), Reached);
    }

    string Play(string folder, int gold, Action<GameRun> visit, string player = "nova") => AccountScreens.Play(home, folder, gold, visit, player);
}
