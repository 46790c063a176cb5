using Backend.Tests.SignIn;
using GamePlay.Battle;
using GamePlay.Panel;
using Google.Protobuf.WellKnownTypes;
using Quelto.Norvek.Storage;
using Structure;

namespace Online.Tests;

/// <summary>The player's progress follows him, whatever happens on the way.</summary>
public sealed class TwoDeviceTests : IDisposable
{
    readonly Home home = new();
    readonly Func<string?, string, HeadlessHost> makeHost = GameRun.MakeHost;

    /// <summary>The devices' clocks go right. Otherwise events would begin anew, and pay, whenever the server tells its time.</summary>
    public TwoDeviceTests() => GameRun.MakeHost = (data, content) =>
    {
        HeadlessHost host = makeHost(data, content);
        host.SetClock(DateTimeOffset.UtcNow);
        return host;
    };

    public void Dispose()
    {
        GameRun.MakeHost = makeHost;
        home.Dispose();
    }

    [Fact]
    public void Who_goes_on_at_another_device_and_comes_back_finds_his_last_battle()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        (int, int, int, int) last = Play(null);
        string second = OnlineGame.AddDevice(home);
        for (int i = 0; i < 2; i++)
        {
            last = Play(second, last);
            last = Play(null, last);
        }
    }

    /// <summary>Each start of the game comes a little further before it is killed.</summary>
    [Fact]
    public void An_old_players_saves_come_to_his_account_whole_however_often_the_game_is_killed()
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        using (GameRun game = new(home.GameFolder))
        {
            game.WaitFor<UIMain>();
            AccountManager.Instance.PlayerLv = 19;
            Fight();
            game.Close();
        }
        (int, int, int, int) expected;
        // Events that are new to him at this level begin, and pay, with the next start.
        using (GameRun game = new(home.GameFolder))
        {
            game.WaitFor<UIMain>();
            game.Host.Run(1);
            expected = Progress;
            game.Close();
        }
        for (int frames = 40; frames < 700; frames += frames / 3)
        {
            using GameRun game = OnlineGame.Start(home);
            int left = frames;
            game.WaitFor(() => left-- == 0);
            if (UIManager.Instance.IsPanelOpen<UIMain>()) Assert.Equal(expected, Progress);
        }
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitForCloud();
            Assert.Equal(expected, Progress);
            game.Close();
        }
        Assert.Equal(20, expected.Item1);
        Play(OnlineGame.AddDevice(home), expected);
        using GameRun local = new(home.GameFolder);
        local.WaitFor<UIMain>();
        Assert.Equal(expected, Progress);
    }

    /// <summary>
    /// Battle 101 is the last that the server has seen. Who plays on without a network keeps it all, whatever another device shows meanwhile: its
    /// lobby, also that of the next day, or fewer battles of its own. He may have started while the server was away, and an answer may have been
    /// lost.
    /// </summary>
    [Fact]
    public async Task Who_has_played_more_goes_on_and_the_other_device_follows_him()
    {
        const string met = "0 start,0 wait 50,0 play 101,0 settle,", offline = "0 cut,0 play 206,0 wait 20,0 play 207,0 wait 60,", looks = "1 start,1 wait 100,1 close,";
        string?[] failures = await Task.WhenAll(((string[])
        [
            met + offline + "1 ahead 1," + looks + "0 join,0 wait 200",
            met + offline + "0 close,1 start,1 wait 50,1 play 301,1 wait 80,1 close,0 join",
            met + "0 lose,0 play 102,0 wait 80," + offline + looks + "0 join,0 wait 200",
            "0 cut,0 start," + offline + "0 wait 900,0 join,0 wait 900,1 start,1 wait 100",
        ]).Select(static story => Task.Run(() => Schedules.Schedule.Run(207, story.Split(',')))));
        Assert.Empty(failures.OfType<string>());
    }

    /// <summary>The server has never held the record of the gear. Without it the gold would come back, and what it has bought would stay.</summary>
    [Fact]
    public void What_was_bought_without_a_network_is_paid_on_both_devices()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(null, static () => MoneyManager.Instance.AddMoney(2, 5000, ItemTransactionPlacement.battle_result));
        string second = OnlineGame.AddDevice(home);
        home.StopServer();
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
            EquipManager.Instance.QuickLvUp();
            game.Close();
        }
        home.StartServer();
        Visit(second, static () => Assert.Equal((5000, 0), (Progress.Item3, Progress.Item4)));
        (int, int, int, int) expected = Visit(null);
        Assert.True(expected is { Item3: < 1000, Item4: > 0 }, $"{expected}");
        Assert.Equal(expected, Visit(second));
        Assert.Equal(expected, Visit(null));
    }

    /// <summary>Gold that was spent is in the purse again when that game makes way. A fight would be gone.</summary>
    [Fact]
    public void Who_shops_on_one_device_keeps_the_fight_that_he_has_won_on_the_other()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(null, static () => MoneyManager.Instance.AddMoney(2, 50000, ItemTransactionPlacement.battle_result));
        string second = OnlineGame.AddDevice(home);
        Visit(second);
        home.StopServer();
        (int, int, int, int) expected;
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
            UIManager.Instance.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(1));
            game.WaitFor(static () => BattleManager.Instance.inBattle);
            MoneyManager.Instance.AddMoney(2, 900, ItemTransactionPlacement.battle_result);
            MessageCenter.Broadcast(MessageConst.BattleGetReward, [1]);
            BattleManager.Instance.ExitBattle();
            expected = Progress;
            game.Close();
        }
        home.StartServer();
        Visit(second, static () => EquipManager.Instance.QuickLvUp());
        Assert.Equal(expected, Visit(null));
        Assert.Equal(expected, Visit(second));
    }

    /// <summary>A backup, or a new machine. The server refuses its first save, and the player hears what has come instead.</summary>
    [Fact]
    public void An_old_copy_of_the_data_folder_gives_way_to_the_last_battle()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Play(null);
        string copy = home.GameFolder + ".copy";
        foreach (string file in Directory.GetFiles(home.GameFolder, "*", SearchOption.AllDirectories))
        {
            string target = file.Replace(home.GameFolder, copy, StringComparison.Ordinal);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
        Play(null);
        (int, int, int, int) last = Play(null);
        Directory.Delete(home.GameFolder, true);
        Directory.Move(copy, home.GameFolder);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        game.WaitFor(() => Progress == last);
        game.WaitFor(UIManager.Instance.IsPanelOpen<UITopTip>);
        Assert.Equal(Utils.GetLanguage("GameChanged"), UIManager.Instance.GetOpenPanel<UITopTip>()!.PanelObj!.FindBelow("text")!.Get<Engine.UI.Text>()!.Content);
    }

    /// <summary>
    /// Nobody has played since, but a device that hasn't heard of it must not undo it. The one that hears of it first may take another one's game
    /// with it, or lay it over what it has played without a network; and it may be killed as soon as it has asked, or when the gift is there.
    /// </summary>
    [Theory]
    [InlineData(Last.Here, null)]
    [InlineData(Last.Here, 10)]
    [InlineData(Last.Here, 1000)]
    [InlineData(Last.OnTheOther, null)]
    [InlineData(Last.OnTheOther, 1000)]
    [InlineData(Last.HereOffline, 20)]
    [InlineData(Last.HereOffline, 1000)]
    public void A_gift_from_support_comes_with_the_next_start_and_stays_on_all_devices(Last played, int? killedAt)
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string userId = "";
        Visit(null, () =>
        {
            userId = GameSaveManager.CurrentUserId;
            Earn();
        });
        string here = home.GameFolder, other = OnlineGame.AddDevice(home);
        Visit(other, played == Last.OnTheOther ? Earn : null);
        if (played == Last.HereOffline)
        {
            home.StopServer();
            using GameRun game = OnlineGame.Start(home);
            game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
            Earn();
            game.Close();
            home.StartServer();
        }
        Give(userId, 1000);
        if (killedAt is { } gold)
        {
            using GameRun game = OnlineGame.Start(home);
            game.WaitForCloud();
            game.WaitFor(() => Progress.Item3 == gold);
            here = LivePage.Kill(here);
        }
        WaitForGold(here, 1000);
        WaitForGold(other, 1000);
        Visit(here, Earn);
        WaitForGold(other, 1010);
        WaitForGold(here, 1010);

        static void Earn() => MoneyManager.Instance.AddMoney(2, 10, ItemTransactionPlacement.battle_result);
    }

    public enum Last { Here, HereOffline, OnTheOther }

    /// <summary>The line is cut before the server hears that it has arrived.</summary>
    [Fact]
    public void A_gift_that_was_spent_doesnt_come_again()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string userId = "";
        Visit(null, () => userId = GameSaveManager.CurrentUserId);
        Give(userId, 1000);
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor(static () => Progress.Item3 == 1000);
            home.StopServer();
            MoneyManager.Instance.CostMoney(2, 300, ItemTransactionPlacement.gm);
            game.Host.Run(5);
            game.Close();
        }
        home.StartServer();
        WaitForGold(home.GameFolder, 700, 30);
        WaitForGold(home.GameFolder, 700, 30);
    }

    /// <summary>Support finds it there.</summary>
    [Fact]
    public void A_gift_in_a_game_that_makes_way_is_in_its_copy()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string userId = "";
        Visit(null, () => userId = GameSaveManager.CurrentUserId);
        string other = OnlineGame.AddDevice(home);
        home.StopServer();
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
            Fight();
            game.Close();
        }
        home.StartServer();
        Give(userId, 1234);
        WaitForGold(other, 1234, 20);
        Visit(null, () =>
        {
            Assert.NotEqual(1234, Progress.Item3);
            Assert.Equal(1234, ((SaveMoneyData)LocalSaveService.LoadFromLocal(userId + ".before", typeof(SaveMoneyData))!).moneys[2]);
        });
    }

    void WaitForGold(string device, int gold, float secondsMore = 0)
    {
        using GameRun game = OnlineGame.Start(home, device);
        game.WaitFor(() => Progress.Item3 == gold);
        game.Host.Run(secondsMore);
        game.Close();
    }

    void Give(string userId, int gold) => Give(userId, "SaveMoneyData", "moneys", Value.ForStruct(new() { Fields = { ["2"] = Value.ForNumber(gold) } }));
    void Give(string userId, string record, string member, Value content) => home.Override(userId, record, new() { Fields = { [member] = content } }).Wait();

    /// <summary>The other device has earned 200, this one 100 and what its battle brings.</summary>
    [Theory]
    [InlineData(0, 300)]
    [InlineData(40, 500)]
    public void A_battle_ends_before_anybody_asks_which_game_goes_on(int rewards, int expected)
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(null, static () => Earn(10));
        Visit(OnlineGame.AddDevice(home), static () => Earn(20));
        home.StopServer();
        using GameRun game = OnlineGame.Start(home);
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        UIManager.Instance.GetOpenPanel<UIMain>()!.OnClickPlay(EDiff.Normal);
        home.StartServer();
        game.WaitFor(static () => UIManager.Instance.IsPanelOpen<UIBattlePanel>() && GameSaveManager.Instance.IsMergeWaiting);
        game.Host.Run(3);
        Assert.True(UIManager.Instance.IsPanelOpen<UIBattlePanel>());
        Earn(rewards);
        BattleManager.Instance.ExitBattle();
        game.WaitFor(static () => GameSaveManager.Instance.CloudReady && UIManager.Instance.IsPanelOpen<UIMain>());
        game.Host.Run(1);
        Assert.Equal(expected, Progress.Item3);
        UIManager.Instance.GetOpenPanel<UIMain>()!.OnClickPlay(EDiff.Normal);
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIBattlePanel>);

        // Power that is spent is play, too: one reward more or less would leave it to chance.
        static void Earn(int rewards)
        {
            for (int i = 0; i < rewards; i++) MoneyManager.Instance.AddMoney(2, 10, ItemTransactionPlacement.battle_result);
        }
    }

    /// <summary>The player is faster than the server. What he sees is his own, until another device's game comes: then he sees that one's lobby.</summary>
    [Fact]
    public void An_open_screen_never_shows_what_doesnt_count_any_more()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(null, static () => EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(ConfigData.EquipTemplate.Keys.First())));
        Wait(static (_, piece) => Assert.Same(piece, EquipManager.Instance.GetEquipDatas().Single()), true);
        Visit(OnlineGame.AddDevice(home), Fight);
        Wait(static (game, _) => game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>), false);

        void Wait(Action<GameRun, EquipData> check, bool isOpen)
        {
            home.StopServer();
            using GameRun game = OnlineGame.Start(home);
            game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
            EquipData piece = EquipManager.Instance.GetEquipDatas().Single();
            UIManager.Instance.OpenPanel<UIEquipDetail>(piece, true);
            home.StartServer();
            game.WaitForCloud();
            game.Host.Run(1);
            Assert.Equal(isOpen, UIManager.Instance.IsPanelOpen<UIEquipDetail>());
            check(game, piece);
            game.Close();
        }
    }

    /// <summary>What he would pay for in them would be done to a piece that nobody owns.</summary>
    [Fact]
    public void Windows_about_gear_close_when_support_has_put_other_gear_in_its_place()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        EquipData piece = EquipData.GetEquipByTemplateId(ConfigData.EquipTemplate.Keys.First());
        EquipManager.Instance.AddNewEquip(piece);
        UIManager.Instance.OpenPanelSync<UIEquipMerge>();
        UIManager.Instance.OpenPanelSync<UIEquipDetail>(piece);
        UIManager.Instance.OpenPanelSync<UIEquipLowerQuality>(piece);
        SaveEquipData gift = new() { equipDatas = { [1] = piece.Clone(), [2] = piece.Clone() } };
        (gift.equipDatas[1].level, gift.equipDatas[2].id) = (3, 2);
        Struct all = Struct.Parser.ParseJson(SyncedStorageSerializer.SerializeForLocal(gift));
        Give(GameSaveManager.CurrentUserId, "SaveEquipData", "equipDatas", all.Fields["equipDatas"]);
        MoneyManager.Instance.AddMoney(2, 10, ItemTransactionPlacement.battle_result);
        game.WaitFor(static () => EquipManager.Instance.GetEquipDatas().Count == 2);
        game.Host.Run(0.5);
        Assert.Equal(3, EquipManager.Instance.GetEquipData(1)!.level);
        Assert.False(UIManager.Instance.IsPanelOpen<UIEquipMerge>() || UIManager.Instance.IsPanelOpen<UIEquipDetail>() || UIManager.Instance.IsPanelOpen<UIEquipLowerQuality>());
        Assert.True(UIManager.Instance.IsPanelOpen<UIMain>());
        Assert.Empty(game.Errors);
    }

    /// <summary>Or he would pay another price than the one he reads, or for a card that he has.</summary>
    [Fact]
    public void Open_windows_show_the_levels_that_support_has_given()
    {
        const int Level = 7, Room = 3;
        GameRun.MakePlayer(home.GameFolder, 2);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        int weapon = ConfigData.Weapon.Keys.First(WeaponManager.Instance.IsWeaponUnlock);
        UIManager.Instance.OpenPanelSync<UIEquipPartLevelUp>();
        UIManager.Instance.OpenPanelSync<UIEquipPart>(EEquipPart.Helmet);
        UIManager.Instance.OpenPanelSync<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = weapon, isInfo = true });
        UIManager.Instance.OpenPanelSync<UIShelterInfo>(1);
        UIManager.Instance.OpenPanelSync<UISkinSelect>(1);
        UIManager.Instance.OpenPanelSync<UINoAds>();
        string price = TextOf<UISkinSelect>("txtNum");
        Assert.True(PartOf<UINoAds>("btnLife").IsActive);
        Gift(new SaveEquipData { equipPartLvs = { [EEquipPart.Helmet] = Level } }, "equipPartLvs");
        Gift(new SaveWeaponData { levelDic = { [weapon] = Level } }, "levelDic");
        Gift(new SaveShelterData { shelterLv = { [1] = Room } }, "shelterLv");
        Gift(new ServerAccountData { unlockSkinStar = { [1] = 1 } }, "unlockSkinStar");
        Gift(new SavePurchaseData { cards = { [EPrivilegeCardType.LifeTime] = new() { id = (int)EPrivilegeCardType.LifeTime, endTime = -1 } } }, "cards");
        MoneyManager.Instance.AddMoney(2, 10, ItemTransactionPlacement.battle_result);
        game.WaitFor(() => WeaponManager.Instance.GetWeaponLevel(weapon) == Level && PurchaseManager.Instance.CheckLifeSupremeOpen());
        game.Host.Run(0.1);
        Assert.Equal($"Lv. {Level}", TextOf<UIEquipPartLevelUp>("txtLv1"));
        Assert.Equal($"Gear level {Level}", TextOf<UIEquipPart>("txtSlotLv"));
        Assert.Equal($"Lv. {Level}", TextOf<UIWeaponInfo>("txtLevel"));
        Assert.Equal($"Lv. {Room}", TextOf<UIShelterInfo>("txtLv"));
        Assert.NotEqual(price, TextOf<UISkinSelect>("txtNum"));
        Assert.False(PartOf<UINoAds>("btnLife").IsActive);

        void Gift<T>(T record, string member) where T : SaveBaseData<T>
        {
            Struct all = Struct.Parser.ParseJson(SyncedStorageSerializer.SerializeForLocal(record));
            Give(GameSaveManager.CurrentUserId, typeof(T).Name, member, all.Fields[member]);
        }

        static SceneObject PartOf<T>(string name) where T : UIPanelBase => UIManager.Instance.GetOpenPanel<T>()!.PanelObj!.FindBelow(name)!;
        static string TextOf<T>(string name) where T : UIPanelBase => PartOf<T>(name).Get<Engine.UI.Text>()!.Content;
    }

    /// <summary>Nobody waits for the server's last word, nor for the gift from support that comes with it: what is bought until then would be paid and lost.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_screen_closes_as_soon_as_another_devices_game_has_come(bool isGift)
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string userId = "";
        Visit(null, () =>
        {
            userId = GameSaveManager.CurrentUserId;
            EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(ConfigData.EquipTemplate.Keys.First()));
        });
        string second = OnlineGame.AddDevice(home);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        ChapterManager.Instance.ViewChapter = 1;
        UIManager.Instance.OpenPanel<UIEquipDetail>(EquipManager.Instance.GetEquipDatas().Single(), true);
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIEquipDetail>);
        using (Schedules.DeviceProcess other = new("device", second, home.Address))
            foreach (string order in (string[])["start", "play 101", "play 102", "play 103", "settle", "close"]) Assert.False(other.Tell(order).StartsWith('!'));
        if (isGift) Give(userId, 1000);
        else home.Faults.Fail("SyncedStorageCompleteSync", 9999);
        GameSaveManager.Instance.MarkDirty(typeof(SaveMoneyData));
        game.WaitFor(static () => TestManager.Instance.A == 103);
        Assert.False(UIManager.Instance.IsPanelOpen<UIEquipDetail>());
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        Assert.Equal(2, ChapterManager.Instance.ViewChapter);
    }

    /// <summary>Somebody begins without a network, and is signed in for the first time while he looks at a piece. He may go on.</summary>
    [Fact]
    public void The_first_sign_in_takes_nothing_out_of_the_players_hands()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        home.StopServer();
        using GameRun game = OnlineGame.Start(home);
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(ConfigData.EquipTemplate.Keys.First()));
        EquipData piece = EquipManager.Instance.GetEquipDatas().Single();
        UIManager.Instance.OpenPanel<UIEquipDetail>(piece, true);
        home.StartServer();
        game.WaitForCloud();
        Assert.True(UIManager.Instance.IsPanelOpen<UIEquipDetail>());
        Assert.Same(piece, EquipManager.Instance.GetEquipDatas().Single());
    }

    /// <summary>He has won on both devices, and both pay for an event that is over; one of these games makes way before its lobby has told him.</summary>
    [Fact]
    public void What_a_game_that_makes_way_had_to_tell_is_no_news()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(null, Fight);
        Visit(OnlineGame.AddDevice(home), Fight);
        home.StopServer();
        using GameRun game = OnlineGame.Start(home);
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        LevelPassManager.Instance.TellLater(new() { moneyList = [new(2, 300)] });
        AccountManager.Instance.PlayerShowLvUp = true;
        FunctionUnlockWrapper.waitShowUnlockList.Add(ConfigData.EFunction.Shelter);
        WeaponManager.Instance.UnlockModList.Add(ConfigData.WeaponMod.Keys.First());
        home.StartServer();
        game.WaitForCloud();
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        game.Host.Run(1);
        Assert.False(UIManager.Instance.IsPanelOpen<UILevelUp>() || UIManager.Instance.IsPanelOpen<UIFuncUnlock>() || UIManager.Instance.IsPanelOpen<UIWeaponInfo>());
        Assert.False(UIManager.Instance.IsPanelOpen<UICommonReward>());
        Assert.Null(LevelPassManager.Instance.TakeLeftovers());
    }

    /// <summary>A short one. Start this assembly as a program for many long ones.</summary>
    [Fact]
    public void Whatever_happens_to_two_devices_their_records_are_of_one_moment() => Assert.Null(Schedules.Schedule.Run(7, 8));

    /// <summary>Level, chapter, gold and the levels of all parts.</summary>
    static (int, int, int, int) Progress =>
        (AccountManager.Instance.PlayerLv, ChapterManager.Instance.ChapterId, MoneyManager.Instance.GetMoneyNum(2), EquipManager.Instance.equipPartLvs.Values.Sum());

    /// <summary>Plays until the window is closed, and gives the progress then.</summary>
    (int, int, int, int) Play(string? folder, (int, int, int, int)? expected = null) => Visit(folder, () =>
    {
        if (expected != null) Assert.Equal(expected, Progress);
        Fight();
    });

    (int, int, int, int) Visit(string? folder, Action? visit = null)
    {
        using GameRun game = OnlineGame.Start(home, folder);
        game.WaitForCloud();
        game.WaitFor(UIManager.Instance.IsPanelOpen<UIMain>);
        visit?.Invoke();
        (int, int, int, int) reached = Progress;
        game.Close();
        Assert.Empty(game.Errors);
        return reached;
    }

    static void Fight()
    {
        AccountManager.Instance.PlayerLv++;
        MoneyManager.Instance.AddMoney(2, 900, ItemTransactionPlacement.battle_result);
        EquipManager.Instance.QuickLvUp();
        MoneyManager.Instance.AddMoney(2, 7, ItemTransactionPlacement.battle_result);
    }
}
