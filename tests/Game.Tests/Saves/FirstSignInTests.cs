using Quelto.Norvek.Storage;

namespace Game.Tests.Saves;

/// <summary>Saves that were made without an account go over to the one who signs in first.</summary>
public sealed class FirstSignInTests : IDisposable
{
    const string UserKey = "norvek.storage.userId";

    readonly GameWorld world = new();
    readonly FakeCloud cloud = new();

    public FirstSignInTests()
    {
        ServiceLocator.Register<IAccountService>(cloud);
        Save("local", 1234);
        Preferences.SetText(UserKey, "local");
    }

    public void Dispose() => world.Dispose();

    /// <summary>Where the folder was and whose name was written down when the game was killed.</summary>
    [Theory]
    [InlineData("local", "local"), InlineData("local", ""), InlineData("default", "local"), InlineData("default", ""), InlineData("default", "u1"), InlineData("u1", "u1")]
    public void A_game_that_is_killed_on_the_way_finds_them_again(string folder, string user)
    {
        LocalSaveService.MigrateUserDir("local", folder);
        Preferences.SetText(UserKey, user);
        Start();
        Assert.False(GameSaveManager.Instance.UsedDefaults);
        Assert.Equal(1234, Gold);
        SignIn();
        Assert.Equal((1234, "u1"), (Gold, GameSaveManager.CurrentUserId));
        Start();
        Assert.Equal(1234, Gold);
        Assert.Equal(["u1"], Directory.GetDirectories(Path.Combine(world.Host.DataFolder, "LocalSaves")).Select(Path.GetFileName));
    }

    [Fact]
    public void Who_has_lost_his_preferences_finds_the_only_saves_that_there_are()
    {
        LocalSaveService.MigrateUserDir("local", "u1");
        Preferences.Delete(UserKey);
        Save("u1.before", 7);
        Start();
        Assert.Equal((1234, "u1", false), (Gold, GameSaveManager.CurrentUserId, GameSaveManager.Instance.UsedDefaults));
    }

    /// <summary>The server signs the device's own player in while the other one still fights.</summary>
    [Fact]
    public void Loot_is_the_players_who_has_begun_the_battle()
    {
        Save("u2", 50);
        Preferences.SetText(UserKey, "u2");
        GameSaveManager.Instance.InitLocal();
        GameSaveManager.Instance.BeginBattle();
        LocalSaveService.MigrateUserDir("local", "u1");
        SignIn();
        MoneyManager.Instance.moneys[2] += 1000;
        MoneyManager.Instance.Save();
        MessageCenter.Broadcast(MessageConst.BattleEnd, []);
        Assert.Equal((1234, "u1"), (Gold, GameSaveManager.CurrentUserId));
        Assert.Equal(1050, ((SaveMoneyData)Load("u2", typeof(SaveMoneyData))!).moneys[2]);
    }

    /// <summary>The account's records are read from the disk, which doesn't have his last gold.</summary>
    [Fact]
    public void A_full_disk_holds_back_the_sign_in_until_there_is_room()
    {
        const string full = "/dev/full";
        if (!File.Exists(full)) return;
        Start();
        string blocked = Path.Combine(world.Host.DataFolder, "LocalSaves", "default", "changes.set.tmp");
        File.CreateSymbolicLink(blocked, full);
        MoneyManager.Instance.moneys[2] = 1500;
        SignIn(false);
        Assert.Equal(1500, Gold);
        File.Delete(blocked);
        SignIn();
        Assert.Equal((1500, "u1"), (Gold, GameSaveManager.CurrentUserId));
    }

    /// <summary>The server has lost the account, and another device has brought its progress to the new one first.</summary>
    [Theory]
    [InlineData(true, 1234), InlineData(false, 20)]
    public void Who_gets_an_account_that_he_didnt_choose_is_asked_although_it_has_been_played(bool takesProgress, int gold)
    {
        LocalSaveService.SaveToLocal("local", typeof(ServerAccountData), new ServerAccountData { Sequence = 2, playerLv = 3 });
        cloud.Records[typeof(SaveMoneyData)] = new SaveMoneyData { Sequence = 4, moneys = { [2] = 20 } };
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 4, playerLv = 1 };
        cloud.Records[typeof(GuideData)] = new GuideData { Sequence = 4, played = 1 };
        LocalSaveService.SaveToLocal("local", typeof(GuideData), new GuideData { Sequence = 2, played = 2 });
        GameSaveManager.Instance.InitLocal();
        SignIn();
        Assert.Equal((1234, "local", true), (Gold, GameSaveManager.CurrentUserId, GameSaveManager.Instance.HasNewAccount));
        GameSaveManager.Instance.EnterNewAccount(takesProgress);
        Assert.Equal((gold, "u1"), (Gold, GameSaveManager.CurrentUserId));
    }

    /// <summary>
    /// The game may die at any line of its log. Whoever starts as the old player then, and has the new one's saves beside his, reads that he was signed out.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_has_answered_is_the_new_player_before_he_has_saves(bool takesProgress)
    {
        cloud.Records[typeof(SaveMoneyData)] = new SaveMoneyData { Sequence = 4, moneys = { [2] = 20 } };
        LocalSaveService.SaveToLocal("local", typeof(ServerAccountData), new ServerAccountData { Sequence = 2, playerLv = 3 });
        GameSaveManager.Instance.InitLocal();
        SignIn();
        string saves = Path.Combine(world.Host.DataFolder, "LocalSaves"), preferences = Path.Combine(world.Host.DataFolder, "preferences.json");
        List<string> wrong = [];
        Preferences.Save();
        Log.Written += (_, line) =>
        {
            if (Directory.Exists(Path.Combine(saves, "u1")) && Directory.Exists(Path.Combine(saves, "local")) && !File.ReadAllText(preferences).Contains("\"u1\""))
                wrong.Add(line);
        };
        GameSaveManager.Instance.EnterNewAccount(takesProgress);
        Assert.Empty(wrong);
        Assert.Equal("u1", GameSaveManager.CurrentUserId);
    }

    /// <summary>The game may have died when his saves were the new account's already, and his name not yet.</summary>
    [Fact]
    public void Who_finds_his_own_game_isnt_told_that_he_was_signed_out()
    {
        LocalSaveService.MigrateUserDir("local", "u1");
        GameSaveManager.Instance.InitLocal();
        SignIn();
        Assert.Equal((1234, EGameChange.Wanted), (Gold, GameSaveManager.Instance.TakeGameChange()));
    }

    /// <summary>The next start begins as the new player, whose saves aren't written yet, and takes his game from the cloud: there it has no gems.</summary>
    [Fact]
    public void Paid_gems_go_along_although_the_game_dies_on_the_way()
    {
        new TablePackage(world.Host).ShipOurs();
        foreach (IStorageObject record in (IStorageObject[])[new SaveMoneyData(), new SavePurchaseData(), new GuideData { played = 1 }])
            (record.Sequence, cloud.Records[record.GetType()]) = (4, record);
        foreach (IStorageObject record in (IStorageObject[])
            [new ServerAccountData { playerLv = 3 }, new SaveMoneyData { moneys = { [6] = 120 } }, new SavePurchaseData { paidProducts = { ["receipt"] = "com.kestrune.gem1" } }])
        {
            record.Sequence = 2;
            LocalSaveService.SaveToLocal("local", record.GetType(), record);
        }
        GameSaveManager.Instance.InitLocal();
        SignIn();
        Log.Written += Die;
        Assert.Throws<OperationCanceledException>(static () => GameSaveManager.Instance.EnterNewAccount(false));
        Log.Written -= Die;
        GameSaveManager.Instance.InitLocal();
        Assert.True(GameSaveManager.Instance.UsedDefaults);
        Assert.Equal(["receipt"], GameSaveManager.Instance.OpenPurses.SelectMany(static purse => purse.Purchases.paidProducts.Keys));

        static void Die(LogLevel level, string line)
        {
            if (GameSaveManager.CurrentUserId == "u1") throw new OperationCanceledException();
        }
    }

    [Fact]
    public void A_sign_in_in_the_middle_of_a_battle_disturbs_nobody()
    {
        Start();
        MessageCenter.Broadcast(MessageConst.BattleInited, []);
        MoneyManager.Instance.moneys[2] = 1500;
        SignIn();
        Assert.Equal(1500, MoneyManager.Instance.moneys[2]);
        MoneyManager.Instance.moneys[2] = 1600;
        MessageCenter.Broadcast(MessageConst.BattleEnd, []);
        Assert.True(GameSaveManager.Instance.CloudReady);
        Assert.Equal((1600, 1600), (MoneyManager.Instance.moneys[2], Gold));
    }

    [Fact]
    public void Saves_are_never_mixed_and_the_others_are_kept()
    {
        Save("u1", 7);
        LocalSaveService.SaveToLocal("local", typeof(SaveChapterData), new SaveChapterData { Sequence = 2, chapterId = 5 });
        for (int i = 0; i < 2; i++)
        {
            LocalSaveService.MigrateUserDir("local", "u1");
            Assert.Equal((7, null), (((SaveMoneyData)Load("u1", typeof(SaveMoneyData))!).moneys[2], Load("u1", typeof(SaveChapterData))));
            Save("local", 8);
        }
        Assert.Equal(1234, ((SaveMoneyData)Load("u1.before", typeof(SaveMoneyData))!).moneys[2]);
        Assert.Equal(8, ((SaveMoneyData)Load("u1.before2", typeof(SaveMoneyData))!).moneys[2]);
    }

    [Fact]
    public void The_last_three_games_that_made_way_are_kept()
    {
        for (int gold = 1; gold <= 5; gold++)
        {
            LocalSaveService.KeepReplaced("u1", new() { [typeof(SaveMoneyData)] = new SaveMoneyData { Sequence = 2, moneys = { [2] = gold } } });
            Thread.Sleep(20);
        }
        Assert.Equal([3, 4, 5], ((string[])["u1.before", "u1.before2", "u1.before3"]).Select(static user => ((SaveMoneyData)Load(user, typeof(SaveMoneyData))!).moneys[2]).Order());
    }

    static int Gold => GameSaveManager.Instance.GetData<SaveMoneyData>().Result.moneys[2];

    static void Start()
    {
        GameSaveManager.DisownSaves("local");
        GameSaveManager.Instance.InitLocal();
    }

    void SignIn(bool isExpected = true)
    {
        Task<bool> pull = GameSaveManager.Instance.InitCloudAsync();
        world.Host.WaitFor(() => pull.IsCompleted);
        Assert.Equal(isExpected, pull.Result);
    }

    static void Save(string user, int gold) =>
        LocalSaveService.SaveToLocal(user, typeof(SaveMoneyData), new SaveMoneyData { Sequence = 2, moneys = { [2] = gold } });

    static IStorageObject? Load(string user, Type type) => LocalSaveService.LoadFromLocal(user, type);
}
