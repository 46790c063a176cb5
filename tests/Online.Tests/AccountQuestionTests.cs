using Backend.Tests.SignIn;
using GamePlay.Battle;
using GamePlay.Panel;
using static Online.Tests.AccountScreens;

namespace Online.Tests;

/// <summary>
/// A player has two devices: his PC, whose account is linked with his platform's, and a laptop that has gone over to it. Whatever becomes of that
/// account, each question tells what is there, and each answer does what its button says.
/// </summary>
public sealed class AccountQuestionTests : IDisposable
{
    readonly Home home = new();
    readonly string pc, laptop;

    public AccountQuestionTests()
    {
        (pc, laptop) = (home.GameFolder, home.GameFolder + "2");
        GameRun.MakePlayer(pc, 3);
        Play(pc, 0, static game =>
        {
            // The level brings money, too.
            AccountManager.Instance.PlayerLv = 5;
            MoneyManager.Instance.AddMoney(2, 500 - MoneyManager.Instance.GetMoneyNum(2), ItemTransactionPlacement.battle_result);
            Link(game);
        });
        GameRun.MakePlayer(laptop, 2);
        Play(laptop, 20, GoOver);
    }

    public void Dispose() => home.Dispose();

    /// <summary>The new game may be behind the deleted one, or ahead of it. Of the 120 gems for which he has paid in that one he still has 70.</summary>
    [Theory]
    [InlineData(2, "btn_no")]
    [InlineData(2, "btn_yes")]
    [InlineData(6, "btn_no")]
    [InlineData(6, "btn_yes")]
    public void Who_has_begun_anew_elsewhere_says_which_game_goes_on(int chapter, string answer)
    {
        DeleteOn(pc);
        GameRun.MakePlayer(pc, chapter);
        int gems = 70;
        Play(pc, 30, game =>
        {
            Link(game);
            if (answer == "btn_no") gems += Gems;
        });
        (int, int) expected = answer == "btn_no" ? (chapter, 30) : (3, 500);
        EFunction[] features = [];
        for (int start = 1; start <= 2; start++)
        {
            using GameRun game = Start(laptop);
            string question = Question(game);
            Assert.StartsWith(Text("LoginDesc11"), question);
            Assert.Matches($"chapter {chapter}, level 1, .* ago\n.*chapter 3, level 5, .* ago", question);
            Assert.Equal((3, 500), Reached);
            if (start == 1)
            {
                Buy();
                MoneyManager.Instance.AddMoney((int)MoneyType.Gem, 70 - Gems, ItemTransactionPlacement.battle_result);
            }
            game.Answer(start == 1 ? "btn_close" : answer);
            if (start == 2)
            {
                game.WaitForCloud();
                game.WaitFor<UIMain>();
                Assert.Equal(expected, Reached);
                features = Features;
            }
            End(game);
        }
        Play(pc, 0, game =>
        {
            game.WaitFor(() => (Reached, Gems) == (expected, gems));
            Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
        });
        Play(laptop, 0, _ =>
        {
            Assert.Equal((expected, gems), (Reached, Gems));
            Assert.Equal(Features, features);
        });
    }

    /// <summary>
    /// The server is set up anew. He keeps his game on the PC, and plays on there; the laptop has an earlier moment of it, and gems for which he has paid.
    /// </summary>
    [Fact]
    public void Nobody_is_asked_which_of_two_moments_of_his_game_goes_on()
    {
        home.LoseServer();
        using (GameRun game = Start(laptop))
        {
            Question(game);
            Buy();
            game.Answer("btn_close");
            End(game);
        }
        home.LoseServer();
        int gems = 120;
        using (GameRun game = Start(pc))
        {
            Question(game);
            game.Answer("btn_yes");
            game.WaitFor(() => !UIManager.Instance.IsPanelOpen<UIMessageBox>());
            Question(game);
            game.Answer("btn_yes");
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMain>() && !UIManager.Instance.IsPanelOpen<UILogin>());
            ChapterManager.Instance.ChangeChapter(5);
            gems += Gems;
            End(game);
        }
        Play(laptop, 0, game =>
        {
            game.WaitFor(() => (Reached, Gems) == ((5, 500), gems));
            Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
        });
        Play(pc, 0, game => game.WaitFor(() => (Reached, Gems) == ((5, 500), gems)));
    }

    /// <summary>
    /// The laptop has signed in before he links the new game, and its player hasn't answered yet; or he has begun anew there, too, and nobody asks him whether
    /// that is to replace the one that he has played.
    /// </summary>
    [Theory]
    [InlineData("btn_close")]
    [InlineData("btn_no")]
    public void Who_has_begun_anew_links_that_game_although_another_device_was_first(string answer)
    {
        DeleteOn(pc);
        using (GameRun game = Start(laptop))
        {
            Assert.Equal(Text("LoginDesc8"), Question(game));
            game.Answer(answer);
            if (answer == "btn_no") game.WaitFor<UIBattlePanel>();
            else End(game);
        }
        GameRun.MakePlayer(pc, 2);
        string id = Play(pc, 30, static game =>
        {
            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_google");
            Assert.Equal(Text("LoginDesc18"), Question(game));
            game.Answer("btn_yes");
            game.WaitFor<UIMain>();
            Assert.Equal((2, 30), Reached);
        });
        Assert.Equal("nova", home.Users()[id].Player);
        using GameRun other = Start(laptop);
        if (answer == "btn_close")
        {
            Assert.StartsWith(Text("LoginDesc11"), Question(other));
            other.Answer("btn_no");
        }
        else
        {
            other.WaitFor(static () => GameSaveManager.Instance.IsMergeWaiting);
            // His first battle brings him there.
            (ChapterManager.Instance.ChapterId, AccountManager.Instance.PlayerLv) = (1, 2);
            BattleManager.Instance.ExitBattle();
        }
        other.WaitForCloud();
        Assert.Equal((id, (2, 30)), (GameSaveManager.CurrentUserId, Reached));
    }

    [Theory]
    [InlineData("btn_yes", "nova")]
    [InlineData("btn_no", null)]
    public void Who_keeps_his_game_in_a_new_account_may_link_it_again(string answer, string? player)
    {
        DeleteOn(laptop);
        using (GameRun game = Start(pc))
        {
            Assert.Equal(Text("LoginDesc8"), Question(game));
            game.Answer("btn_yes");
            game.WaitFor(() => !UIManager.Instance.IsPanelOpen<UIMessageBox>());
            Assert.Equal(Text("LoginDesc15"), Question(game));
            game.Answer(answer);
            game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIMain>() && !UIManager.Instance.IsPanelOpen<UILogin>());
            Assert.Equal((3, 500), Reached);
            Assert.Equal(player, home.Users()[GameSaveManager.CurrentUserId].Player);
            End(game);
        }
    }

    /// <summary>The session is over, and his brother is signed in at the platform.</summary>
    [Fact]
    public void Whoever_is_signed_out_unasked_reads_how_his_game_comes_back()
    {
        home.ForgetSessions();
        Play(laptop, 0, static game => Assert.Equal((Text("LoginDesc17"), (2, 20)), (Question(game), Reached)), "mira");
        Play(laptop, 0, GoOver);
    }

    void DeleteOn(string folder)
    {
        using GameRun game = Start(folder);
        game.WaitForCloud();
        Delete(game);
    }

    static void End(GameRun game)
    {
        game.Close();
        Assert.Empty(game.Errors);
    }

    static void Buy() => SDKManager.OnPurchaseComplete(new() { ProductId = "com.kestrune.gem1", TransactionID = "receipt" });

    static int Gems => MoneyManager.Instance.GetMoneyNum((int)MoneyType.Gem);
    static EFunction[] Features => [.. Enum.GetValues<EFunction>().Where(FunctionUnlockMgr.Instance.IsUnlock)];
    static string Text(string key) => Utils.GetLanguage(key);
    GameRun Start(string folder) => OnlineGame.Start(home, folder, "--games-player", "nova");
    string Play(string folder, int gold, Action<GameRun> visit, string player = "nova") => AccountScreens.Play(home, folder, gold, visit, player);
}
