using Engine.Input;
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
        game.WaitFor<UIMessageBox>();
        Assert.False(UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
        game.Answer("btn_yes");
        game.WaitFor<UIMain>();
        Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
        Assert.Equal(2, ChapterManager.Instance.ChapterId);
        Assert.Single(Directory.GetFiles(Saves, "SaveMoneyData*.damaged"));
    }

    /// <summary>Another program holds them, as a backup does, or their rights are wrong.</summary>
    [Theory]
    [InlineData("*.dat*"), InlineData("changes.set")]
    public void A_player_whose_whole_files_cant_be_read_for_a_moment_tries_again_and_has_everything(string held)
    {
        GameRun.MakePlayer(Data, 2);
        // What a killed game has left is newer than the single files.
        if (held == "changes.set") File.WriteAllBytes(Path.Combine(Saves, held), LocalSaveService.Encipher("""{"SaveChapterData":"{\"chapterId\":3,\"sequence\":2}"}"""));
        FileStream[] holder = [.. Directory.GetFiles(Saves, held).Select(static file => new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))];
        Assert.NotEmpty(holder);
        using GameRun game = new(Data);
        for (int starts = 1; starts <= 2; starts++)
        {
            game.WaitFor<UIMessageBox>();
            // Only he can free them, so he has to know which.
            Assert.Contains(Saves, UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!.FindBelow("txt_content")!.Get<Engine.UI.Text>()!.Content);
            if (starts == 2) Array.ForEach(holder, static file => file.Dispose());
            game.Answer("btn_yes");
        }
        game.WaitFor<UIMain>();
        Assert.Equal(held == "changes.set" ? 3 : 2, ChapterManager.Instance.ChapterId);
        Assert.Empty(Directory.GetFiles(Saves, "*.damaged"));
    }

    /// <summary>Trying again wouldn't help, and he would never get in.</summary>
    [Theory]
    [InlineData("SaveMoneyData.dat", "SaveMoneyData.dat.bak"), InlineData("changes.set")]
    public void A_player_whose_disk_has_lost_a_file_plays_on_with_the_rest(params string[] lost)
    {
        // Its first bytes can't be read, as little as those of a broken disk.
        const string unreadable = "/proc/self/mem";
        if (!File.Exists(unreadable)) return;
        GameRun.MakePlayer(Data, 2);
        foreach (string file in lost)
        {
            File.Delete(Path.Combine(Saves, file));
            File.CreateSymbolicLink(Path.Combine(Saves, file), unreadable);
        }
        using GameRun game = new(Data);
        if (lost.Length > 1)
        {
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_yes");
        }
        game.WaitFor<UIMain>();
        Assert.Equal((2, lost.Length), (ChapterManager.Instance.ChapterId, Directory.GetFiles(Saves, "*.damaged").Length));
    }

    [Fact]
    public void Nobody_starts_anew_without_a_word()
    {
        GameRun.MakePlayer(Data, 2);
        foreach (string file in Directory.GetFiles(Saves)) File.WriteAllBytes(file, new byte[100]);
        using GameRun game = new(Data);
        game.WaitFor<UIMessageBox>();
        game.Answer("btn_yes");
        game.WaitFor<UIBattlePanel>();
    }

    /// <summary>The question itself looks what he has bought.</summary>
    [Fact]
    public void Who_starts_with_another_key_by_mistake_finds_everything_with_his_own()
    {
        GameRun.MakePlayer(Data, 2);
        using (GameRun game = new(Data))
        {
            game.WaitFor<UIMain>();
            game.Host.Pause(true);
        }
        using (GameRun game = new(Data, "--save-key", "another"))
        {
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_no");
            game.Host.RunUntil(() => game.Host.IsOver, 5);
        }
        using GameRun next = new(Data);
        next.WaitFor<UIMain>();
        Assert.Equal(2, ChapterManager.Instance.ChapterId);
        Assert.Empty(next.Errors);
    }

    [Fact]
    public void Who_begins_anew_with_other_keys_finds_each_game_with_its_own()
    {
        GameRun.MakePlayer(Data, 2);
        foreach (string key in (string[])["a", "b", "c", "d"])
        {
            using GameRun game = new(Data, "--save-key", key, "--chapter", "3");
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_yes");
            game.WaitFor<UILoadBattlePanel>();
            game.Host.Pause(true);
        }
        foreach ((string[] key, int chapter) in new (string[], int)[] { (["--save-key", "b"], 3), ([], 2) })
        {
            using GameRun game = new(Data, key);
            game.WaitFor<UIMain>();
            Assert.Equal(chapter, ChapterManager.Instance.ChapterId);
        }
    }

    [Fact]
    public void On_a_full_disk_nobody_signs_out_and_who_closes_the_game_is_asked_and_loses_nothing_by_an_escape()
    {
        const string full = "/dev/full";
        if (!File.Exists(full)) return;
        GameRun.MakePlayer(Data, 2);
        string blocked = Path.Combine(Saves, "changes.set.tmp");
        using (GameRun game = new(Data))
        {
            game.WaitFor<UIBottom>();
            game.Host.Run(5);
            LocalSaveService.Finish();
            File.CreateSymbolicLink(blocked, full);
            MoneyManager.Instance.AddMoney(2, 700, ItemTransactionPlacement.battle_result);
            UIManager.Instance.OpenPanelSync<UISetting>()!.OnLogoutBtnClick();
            game.Host.Run(2);
            Assert.False(UIManager.Instance.IsPanelOpen<UILogin>());
            UIManager.Instance.ClosePanel<UISetting>();
            // The question lies over whatever he has opened, so the key is for it.
            UIMoneyInfo.Show((int)MoneyType.Gem);
            game.WaitFor<UIMoneyInfo>();
            game.Host.AskToClose();
            game.WaitFor<UIMessageBox>();
            game.Host.Run(1);
            Device.KeyDown(Key.Escape);
            game.Host.Frame();
            Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>() || game.Host.IsOver);
            game.Host.AskToClose();
            game.WaitFor<UIMessageBox>();
            game.Answer("btn_yes");
            Assert.True(UIManager.Instance.IsPanelOpen<UIMessageBox>());
            File.Delete(blocked);
            game.Host.Run(1);
            game.Answer("btn_yes");
            Assert.False(UIManager.Instance.IsPanelOpen<UIMessageBox>());
            game.Host.AskToClose();
            game.Host.RunUntil(() => game.Host.IsOver, 5);
        }
        using GameRun next = new(Data);
        next.WaitFor<UIMain>();
        Assert.Equal(700, MoneyManager.Instance.GetMoneyNum(2));
    }

    /// <summary>A game that is killed in the middle leaves the folder that was to go. Another one may have made way for this one.</summary>
    [Fact]
    public void Deleted_progress_is_gone_as_a_whole()
    {
        GameRun.MakePlayer(Data, 2);
        string left = Path.Combine(Data, "DeletedSaves");
        Directory.CreateDirectory(left);
        using (GameRun game = new(Data))
        {
            game.WaitFor<UIBottom>();
            Assert.False(Directory.Exists(left));
            LocalSaveService.KeepReplaced(GameSaveManager.CurrentUserId, new() { [typeof(SaveMoneyData)] = new SaveMoneyData() });
            IAccountService account = GameSaveManager.Instance.AccountService!;
            Assert.True(game.Finish(account.DeleteAccountAsync()));
            GameManager.ClearStatus();
            Assert.True(game.Finish(account.UnbindAllAndLogoutAsync(true, true)));
            game.Host.Close();
        }
        Assert.Empty(Directory.EnumerateFiles(Data, "*.dat", SearchOption.AllDirectories));
        using GameRun next = new(Data, "--chapter", "1");
        next.WaitFor(static () => GameSaveManager.Instance.CloudReady && ChapterManager.Instance.ChapterId == 1);
    }
}
