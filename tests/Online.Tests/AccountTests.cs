using Backend.Tests.SignIn;
using GamePlay.Panel;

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
        string first = Play(home.GameFolder, 500, static game =>
        {
            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_google");
            Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>), OnlineGame.Errors(game));
            Assert.False(UIManager.Instance.IsPanelOpen<UILogin>());
        });

        string folder = home.GameFolder + "2";
        GameRun.MakePlayer(folder, 2);
        string own = Play(folder, 20, static game =>
        {
            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_google");
            Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMessageBox>), OnlineGame.Errors(game));
            game.Answer("btn_yes");
            Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>), OnlineGame.Errors(game));
            Assert.Equal((3, 500), Progress);

            Press<UISetting>(game, "btnLogout");
            Press<UILogin>(game, "btn_back");
            Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>), OnlineGame.Errors(game));
            // Nothing of the account that he has left.
            Assert.Equal((2, 20), Progress);
            game.WaitForCloud();
            Assert.Equal((2, 20), Progress);

            Press<UISetting>(game, "btnBindGoogle");
            Press<UILogin>(game, "btn_back");
            Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>));
            Assert.Equal((2, 20), Progress);
        });
        Assert.NotEqual(first, own);
    }

    static (int, int) Progress => (ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(2));

    /// <summary>Gives the player's id.</summary>
    string Play(string folder, int gold, Action<GameRun> visit)
    {
        using GameRun game = OnlineGame.Start(home, folder, "--games-player", "nova");
        game.WaitForCloud();
        Assert.True(game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>), OnlineGame.Errors(game));
        MoneyManager.Instance.AddMoney(2, gold, ItemTransactionPlacement.battle_result);
        visit(game);
        string id = GameSaveManager.CurrentUserId;
        game.Close();
        // The battle pass says by an error that it begins anew for another player.
        Assert.DoesNotContain(game.Errors, static line => !line.StartsWith("BattlePassLogger.Service: Storage was invalidated", StringComparison.Ordinal));
        return id;
    }

    static void Press<T>(GameRun game, string button) where T : UIPanelBase, new()
    {
        if (typeof(T) == typeof(UISetting)) UIManager.Instance.OpenPanel<UISetting>();
        MButton? found = null;
        Assert.True(game.WaitFor(() => (found = UIManager.Instance.GetOpenPanel<T>()?.PanelObj!.FindBelow(button)!.Get<MButton>()) is { IsAtWork: true }), button);
        // The screen that opens comes in with a movement.
        game.Host.Run(1);
        found!.Click();
    }
}
