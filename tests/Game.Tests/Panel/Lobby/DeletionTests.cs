using Engine.Input;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class DeletionTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public void Dispose() => folder.Delete(true);

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void After_a_yes_the_game_ends_and_the_next_start_begins_anew(Key key)
    {
        using (GameRun game = Ask("btn_yes"))
        {
            Engine.UI.Text word = UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!.FindBelow("txt_content")!.Get<Engine.UI.Text>()!;
            Assert.Equal(Utils.GetLanguage("AccountDeleted"), word.Content);
            Assert.Null(App.ExitCode);
            Strike(game, key);
            Assert.Equal(1, App.ExitCode);
            Assert.Empty(game.Errors);
        }
        using GameRun next = new(folder.FullName);
        next.WaitFor<UILoadBattlePanel>();
        Assert.Equal((false, 0), (ChapterManager.Instance.ChapterId > 1, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Assert.Empty(next.Errors);
    }

    [Theory]
    [InlineData("btn_no", false)]
    [InlineData("btn_yes", true)]
    public void A_no_and_an_error_leave_everything_as_it_was(string answer, bool isTold)
    {
        // This account can't be deleted.
        using GameRun game = Ask(answer, new FakeCloud { UserId = "local" });
        Assert.Null(App.ExitCode);
        Assert.Equal((isTold, false, true), (UIManager.Instance.IsPanelOpen<UITip>(), UIManager.Instance.IsPanelOpen<UIWaiting>(), UIManager.Instance.IsPanelOpen<UISetting>()));
        Assert.Equal((2, 700), (ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
    }

    [Fact]
    public void The_next_question_answers_to_Enter_again()
    {
        using GameRun game = Ask("btn_no");
        string? answer = null;
        UIMessageBox.Open(new() { title = "", content = "", btnNameList = ["btn_no", "btn_yes"], callback = button => answer = button });
        game.Host.Run(0.5);
        Strike(game, Key.Enter);
        Assert.Equal("btn_yes", answer);
    }

    GameRun Ask(string answer, IAccountService? accounts = null)
    {
        GameRun.MakePlayer(folder.FullName, 2);
        GameRun game = new(folder.FullName);
        game.WaitFor<UIMain>();
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 700, ItemTransactionPlacement.gm);
        game.Host.Run(4);
        if (accounts != null) ServiceLocator.Register(accounts);
        UIManager.Instance.OpenPanelSync<UISetting>()!.OnDeleteBtnClick();
        game.Host.Run(0.5);
        Strike(game, Key.Enter);
        Assert.True(UIManager.Instance.IsPanelOpen<UIMessageBox>(), "Enter is struck to go on, and has answered.");
        game.Answer(answer);
        game.Host.Run(0.5);
        return game;
    }

    static void Strike(GameRun game, Key key)
    {
        Device.KeyDown(key);
        Device.KeyUp(key);
        game.Host.Run(0.5);
    }
}
