using GamePlay.Panel;

namespace Game.Tests.Saves;

/// <summary>Progress that is gone: by damage, which the player is told, or because he wanted it so.</summary>
public sealed class LossTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    string Data => folder.FullName;
    string Saves => Path.Combine(Data, "LocalSaves", "local");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void A_player_whose_files_are_damaged_hears_it_and_plays_on_with_the_rest()
    {
        GameRun.MakePlayer(Data, 2);
        File.WriteAllText(Path.Combine(Saves, "SaveMoneyData.dat"), "something else");
        using GameRun game = new(Data);
        Assert.True(game.WaitFor<UIMessageBox>());
        Assert.False(UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
        game.Answer("btn_yes");
        Assert.True(game.WaitFor<UIMain>());
        Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
        Assert.Equal(2, ChapterManager.Instance.ChapterId);
        Assert.Single(Directory.GetFiles(Saves, "SaveMoneyData*.damaged"));
    }

    /// <summary>A game that is killed in the middle leaves the folder that was to go.</summary>
    [Fact]
    public void Deleted_progress_is_gone_as_a_whole()
    {
        GameRun.MakePlayer(Data, 2);
        string left = Path.Combine(Data, "DeletedSaves");
        Directory.CreateDirectory(left);
        using (GameRun game = new(Data))
        {
            Assert.True(game.WaitFor<UIBottom>());
            Assert.False(Directory.Exists(left));
            IAccountService account = GameSaveManager.Instance.AccountService!;
            Assert.True(game.Finish(account.DeleteAccountAsync()));
            GameManager.ClearStatus();
            Assert.True(game.Finish(account.UnbindAllAndLogoutAsync(true, true)));
            game.Host.Close();
        }
        Assert.False(Directory.Exists(left) || Directory.Exists(Saves) && Directory.EnumerateFiles(Saves, "*.dat").Any());
        using GameRun next = new(Data, "--chapter", "1");
        Assert.True(next.WaitFor(static () => GameSaveManager.Instance.CloudReady && ChapterManager.Instance.ChapterId == 1));
    }
}
