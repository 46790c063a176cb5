using Quelto.Norvek.Storage;

namespace Game.Tests;

public sealed class CloudMergeTests : IDisposable
{
    readonly GameWorld world = new();
    readonly FakeCloud cloud = new();

    public CloudMergeTests()
    {
        ServiceLocator.Register<IAccountService>(cloud);
        Preferences.SetText("norvek.storage.userId", "u1");
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Gold and sequence on both sides; 0 gold is the untouched default. Who wins, and with which number he is pushed: the storage knows what the cloud has already.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 0, 1, 5, true, 2)]
    [InlineData(0, 1, 9, 4, 9, true, 4)]
    [InlineData(5, 1, 9, 4, 5, true, 4)]
    [InlineData(5, 2, 5, 8, 5, true, 8)]
    [InlineData(5, 5, 9, 7, 9, true, 7)]
    [InlineData(5, 5, 9, 6, 5, true, 6)]
    [InlineData(5, 5, 9, 5, 5, true, 5)]
    [InlineData(0, 1, 0, 1, 0, false, 1)]
    [InlineData(5, 1, 0, 1, 5, true, 1)]
    public void The_side_with_the_progress_wins(int localGold, long localSequence, int cloudGold, long cloudSequence, int expected, bool isPushed, long sequence)
    {
        Store(Money(localGold, localSequence));
        LocalSaveService.SaveToLocal("u1", typeof(SaveChapterData), new SaveChapterData { Sequence = 2, AncestorHash = "met" });
        cloud.Records[typeof(SaveMoneyData)] = Money(cloudGold, cloudSequence);
        Start();
        SaveMoneyData kept = Current();
        Assert.Equal((expected, sequence), (kept.moneys.GetValueOrDefault(2), kept.Sequence));
        GameSaveManager.Instance.FlushDirtyToCloudNow();
        Assert.Equal(isPushed, cloud.Pushed.Contains(kept));
    }

    [Fact]
    public void A_first_pull_that_was_cut_off_never_hides_the_progress_in_the_cloud()
    {
        GameSaveManager.Instance.InitLocal();
        Assert.True(GameSaveManager.Instance.UsedDefaults);
        GameSaveManager.Instance.FlushAllToLocal();
        GameSaveManager.Instance.InitLocal();
        Assert.True(GameSaveManager.Instance.UsedDefaults);
        cloud.Records[typeof(SaveMoneyData)] = Money(9, 4);
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 4, playerLv = 12, userName = "Nova" };
        Finish(GameSaveManager.Instance.InitCloudAsync());
        Assert.Equal(9, Current().moneys[2]);
        Assert.False(GameSaveManager.Instance.UsedDefaults);
        GameSaveManager.Instance.InitLocal();
        Assert.False(GameSaveManager.Instance.UsedDefaults);
    }

    [Fact]
    public void A_lost_file_among_good_ones_comes_back_from_the_cloud()
    {
        SaveMoneyData money = Money(5, 3);
        money.AncestorHash = "met";
        Store(money);
        cloud.Records[typeof(SaveMoneyData)] = Money(4, 3);
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 4, playerLv = 12, userName = "Nova" };
        Start();
        Assert.Equal(5, Current().moneys[2]);
        Assert.Equal("Nova", Current<ServerAccountData>().userName);
    }

    [Fact]
    public void Devices_that_only_look_at_the_game_undo_nobodys_progress()
    {
        SaveMoneyData local = Money(5, 5), remote = Money(4, 9);
        local.AncestorHash = remote.AncestorHash = "both come from here";
        Store(local);
        cloud.Records[typeof(SaveMoneyData)] = remote;
        Start();
        Assert.Equal((5, 9), (Current().moneys[2], Current().Sequence));
    }

    /// <summary>A game that was begun without an account meets the one that the account has. The chapters decide, then the levels.</summary>
    [Theory]
    [InlineData(3, 9, 2, 20, true)]
    [InlineData(2, 9, 2, 10, false)]
    [InlineData(1, 9, 5, 9, false)]
    public void Of_two_games_one_goes_on_as_a_whole_and_the_other_is_kept(int chapter, int level, int cloudChapter, int cloudLevel, bool isLocal)
    {
        foreach ((Type type, IStorageObject record) in Game(chapter, level, 5)) LocalSaveService.SaveToLocal("u1", type, record);
        foreach ((Type type, IStorageObject record) in Game(cloudChapter, cloudLevel, 9)) cloud.Records[type] = record;
        Start();
        (int, int, int) local = (chapter, level, 5), remote = (cloudChapter, cloudLevel, 9);
        Assert.Equal(isLocal ? local : remote, Progress(Current<SaveChapterData>(), Current<ServerAccountData>(), Current()));
        Dictionary<Type, IStorageObject> kept = LocalSaveService.LoadAllFromLocal("u1.before", GameSaveManager.GetSaveDataTypes());
        Assert.Equal(isLocal ? remote : local,
            Progress((SaveChapterData)kept[typeof(SaveChapterData)], (ServerAccountData)kept[typeof(ServerAccountData)], (SaveMoneyData)kept[typeof(SaveMoneyData)]));
    }

    static Dictionary<Type, IStorageObject> Game(int chapter, int level, int gold) => new()
    {
        [typeof(SaveChapterData)] = new SaveChapterData { Sequence = 2 * gold, chapterId = chapter },
        [typeof(ServerAccountData)] = new ServerAccountData { Sequence = 20 - gold, playerLv = level },
        [typeof(SaveMoneyData)] = Money(gold, 3),
    };

    static (int, int, int) Progress(SaveChapterData chapters, ServerAccountData account, SaveMoneyData money) => (chapters.chapterId, account.playerLv, money.moneys[2]);

    [Fact]
    public void Lost_levels_are_refused_twice()
    {
        LocalSaveService.SaveToLocal("u1", typeof(ServerAccountData), new ServerAccountData { Sequence = 2, playerLv = 20, AncestorHash = "met" });
        Start();
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 9, playerLv = 15, AncestorHash = "met again" };
        Assert.True(Finish(GameSaveManager.Instance.InitCloudAsync()));
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 19, playerLv = 9 };
        bool[] accepted = [Finish(GameSaveManager.Instance.InitCloudAsync()), Finish(GameSaveManager.Instance.InitCloudAsync()), Finish(GameSaveManager.Instance.InitCloudAsync())];
        Assert.Equal([false, false, true], accepted);
    }

    [Fact]
    public void A_merge_during_a_battle_waits_for_its_end_and_keeps_its_gains()
    {
        Store(Money(5, 5));
        GameSaveManager.Instance.InitLocal();
        MessageCenter.Broadcast(MessageConst.BattleInited, []);
        cloud.Records[typeof(SaveMoneyData)] = Money(9, 5);
        Assert.True(Finish(GameSaveManager.Instance.InitCloudAsync()));
        Assert.False(GameSaveManager.Instance.CloudReady);
        Current().moneys[2] = 50;
        MessageCenter.Broadcast(MessageConst.BattleEnd, []);
        Assert.True(GameSaveManager.Instance.CloudReady);
        Assert.Equal(50, Current().moneys[2]);
    }

    /// <summary>The player has fought in the last game and leaves this one while the cloud still answers. Nobody may take or send a part of that.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_game_that_ends_before_its_merge_leaves_device_and_cloud_as_they_are(bool startsAgain)
    {
        Store(Money(5, 5));
        GameSaveManager.Instance.InitLocal();
        cloud.Records[typeof(SaveMoneyData)] = Money(9, 9);
        TaskCompletionSource answer = new();
        cloud.Loading = answer.Task;
        Task<bool> merge = GameSaveManager.Instance.InitCloudAsync();
        GameSaveManager.Instance.Save(Current<ServerAccountData>());
        Finish(GameSaveManager.Instance.FlushAllToCloud());
        GameSaveManager.Instance.ResetForAccountSwitch();
        if (startsAgain) GameSaveManager.Instance.InitLocal();
        answer.SetResult();
        Assert.False(Finish(merge));
        Assert.Empty(cloud.Pushed);
        GameSaveManager.Instance.InitLocal();
        Assert.Equal(5, Current().moneys[2]);
    }

    [Fact]
    public void A_failing_push_backs_off_and_loses_nothing()
    {
        Store(Money(5, 5));
        Start();
        cloud.IsBroken = true;
        GameSaveManager.Instance.Save(Current());
        world.Host.Run(600, 0.5f);
        Assert.InRange(cloud.Pushes, 6, 22);
        cloud.IsBroken = false;
        world.Host.Run(150, 0.5f);
        Assert.Contains(Current(), cloud.Pushed);
    }

    static SaveMoneyData Money(int gold, long sequence)
    {
        SaveMoneyData money = new() { Sequence = sequence };
        if (gold > 0) money.moneys[2] = gold;
        return money;
    }

    static void Store(SaveMoneyData money) => LocalSaveService.SaveToLocal("u1", typeof(SaveMoneyData), money);

    static SaveMoneyData Current() => Current<SaveMoneyData>();

    static T Current<T>() where T : SaveBaseData<T>, new() => GameSaveManager.Instance.GetData<T>().Result;

    void Start()
    {
        GameSaveManager.Instance.InitLocal();
        Assert.True(Finish(GameSaveManager.Instance.InitCloudAsync()));
    }

    T Finish<T>(Task<T> task)
    {
        Finish((Task)task);
        return task.Result;
    }

    void Finish(Task task) => Assert.True(world.Host.WaitFor(() => task.IsCompleted));
}
