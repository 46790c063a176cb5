using Backend.Tests.SignIn;
using GamePlay.Panel;

namespace Online.Tests;

/// <summary>What a player does with his account, through the buttons that he has for it.</summary>
static class AccountScreens
{
    /// <summary>Gives the player's id.</summary>
    public static string Play(Home home, string folder, int gold, Action<GameRun> visit, string player = "nova")
    {
        using GameRun game = OnlineGame.Start(home, folder, "--games-player", player);
        game.WaitForCloud();
        game.WaitFor<UIMain>();
        MoneyManager.Instance.AddMoney(2, gold, ItemTransactionPlacement.battle_result);
        visit(game);
        string id = GameSaveManager.CurrentUserId;
        game.Close();
        Assert.Empty(game.Errors);
        return id;
    }

    public static void Link(GameRun game)
    {
        Press<UISetting>(game, "btnBindGoogle");
        Press<UILogin>(game, "btn_google");
        game.WaitFor<UIMain>();
        Assert.False(UIManager.Instance.IsPanelOpen<UILogin>());
    }

    /// <summary>The platform's account has another game: he takes that one.</summary>
    public static void GoOver(GameRun game)
    {
        Press<UISetting>(game, "btnBindGoogle");
        Press<UILogin>(game, "btn_google");
        game.WaitFor<UIMessageBox>();
        game.Answer("btn_yes");
        game.WaitFor<UIMain>();
        Assert.Equal((3, 500), Reached);
    }

    public static void PressDelete(GameRun game)
    {
        game.WaitFor<UIMain>();
        Press<UISetting>(game, "btnDel");
        game.WaitFor<UIMessageBox>();
        game.Answer("btn_yes");
    }

    /// <summary>The game ends with it.</summary>
    public static void Delete(GameRun game)
    {
        PressDelete(game);
        game.EndDeleted();
    }

    /// <summary>What the player is asked or told, once he is.</summary>
    public static string Question(GameRun game)
    {
        game.WaitFor<UIMessageBox>();
        return UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!.FindBelow("txt_content")!.Get<Engine.UI.Text>()!.Content;
    }

    public static (int, int) Reached => (ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(2));

    public static void Press<T>(GameRun game, string button) where T : UIPanelBase, new() => Find<T>(game, button).Click();

    public static MButton Find<T>(GameRun game, string button) where T : UIPanelBase, new()
    {
        if (typeof(T) == typeof(UISetting)) UIManager.Instance.OpenPanel<UISetting>();
        MButton? found = null;
        game.WaitFor(() => (found = UIManager.Instance.GetOpenPanel<T>()?.PanelObj!.FindBelow(button)!.Get<MButton>()) is { IsAtWork: true });
        // The screen that opens comes in with a movement.
        game.Host.Run(1);
        return found!;
    }
}
