using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core.Extensions;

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
    /// How much was played here and there, and when they last agreed; the cloud has the higher numbers each time. Gold and gear come from one side,
    /// and the other game is kept if anything is lost with it.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 2, true, false)]
    [InlineData(2, 3, 2, false, false)]
    [InlineData(3, 4, 2, false, true)]
    [InlineData(4, 3, 2, true, true)]
    [InlineData(2, 2, 2, true, false)]
    [InlineData(0, 2, -1, false, false)]
    [InlineData(2, 0, -1, true, false)]
    public void The_game_in_which_more_was_played_goes_on(int here, int there, int agreed, bool isLocal, bool isKept)
    {
        Dictionary<Type, IStorageObject> local = Game(1, 1, 5, here), remote = Game(1, 1, 9, there);
        if (agreed >= 0) local[typeof(GuideData)].AncestorHash = HashOf(new GuideData { played = agreed });
        foreach (IStorageObject record in remote.Values) record.Sequence += 100;
        if (here > 0) LocalSaveService.SaveAllToLocal("u1", local);
        foreach ((Type type, IStorageObject record) in remote)
            if (there > 0) cloud.Records[type] = record;
        Start();
        Assert.Equal(isLocal ? (5, 5) : (9, 9), (Current().moneys[2], Current<SaveEquipData>().equipSort));
        Assert.Equal(isKept, LocalSaveService.HasLocalData("u1.before"));
        if (isKept) Assert.Equal(isLocal ? 9 : 5, ((SaveMoneyData)LocalSaveService.LoadFromLocal("u1.before", typeof(SaveMoneyData))!).moneys[2]);
        // The cloud and its storage get to know all records, whoever has won.
        GameSaveManager.Instance.FlushDirtyToCloudNow();
        Assert.Equal(GameSaveManager.GetSaveDataTypes().ToHashSet(), cloud.Pushed.Select(static record => record.GetType()).ToHashSet());
    }

    /// <summary>The same question asked by the storage. At a start the device's own game still lies among its saves, so it needs no copy.</summary>
    [Theory]
    [InlineData(3, 4, true, ConflictResolution.UseRemote, 5)]
    [InlineData(3, 4, false, ConflictResolution.UseRemote, 0)]
    [InlineData(4, 3, true, ConflictResolution.UseLocal, 9)]
    [InlineData(4, 3, false, ConflictResolution.UseLocal, 9)]
    public async Task A_game_that_makes_way_while_the_player_is_there_is_kept(int here, int there, bool isRunning, ConflictResolution expected, int keptGold)
    {
        GameSaveManager.Instance.InitLocal();
        if (isRunning) Assert.True(Finish(GameSaveManager.Instance.InitCloudAsync()));
        Dictionary<Type, IStorageObject> local = Game(1, 1, 5, here), remote = Game(1, 1, 9, there);
        ConflictInfo[] conflicts = [.. local.Keys.Select(type => new ConflictInfo { LocalObject = local[type], RemoteObject = remote[type] })];
        Assert.Equal(expected, await new SequenceConflictResolver().Resolve(conflicts, default));
        Assert.Equal(keptGold, ((SaveMoneyData?)LocalSaveService.LoadFromLocal("u1.before", typeof(SaveMoneyData)))?.moneys[2] ?? 0);
    }

    /// <summary>The storage asks anew for each thing that he does while the other game comes in.</summary>
    [Fact]
    public async Task Whoever_plays_on_while_his_game_makes_way_leaves_one_copy_of_it_beside_those_of_other_games()
    {
        GameSaveManager.Instance.InitLocal();
        Assert.True(Finish(GameSaveManager.Instance.InitCloudAsync()));
        SequenceConflictResolver resolver = new();
        await MakeWay(5, 1, 10);
        for (int gold = 6; gold <= 9; gold++) await MakeWay(gold, gold, 20);
        Assert.Equal([5, 9], new[] { "u1.before", "u1.before2", "u1.before3" }
            .Select(static copy => (SaveMoneyData?)LocalSaveService.LoadFromLocal(copy, typeof(SaveMoneyData))).OfType<SaveMoneyData>().Select(static money => money.moneys[2]));

        async Task MakeWay(int gold, int played, int there)
        {
            Dictionary<Type, IStorageObject> local = Game(1, 1, gold, played), remote = Game(1, 1, 1, there);
            ConflictInfo[] conflicts = [.. local.Keys.Select(type => new ConflictInfo { LocalObject = local[type], RemoteObject = remote[type] })];
            Assert.Equal(ConflictResolution.UseRemote, await resolver.Resolve(conflicts, default));
        }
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
        Store(Money(5, 3));
        LocalSaveService.SaveToLocal("u1", typeof(GuideData), new GuideData { Sequence = 2, played = 3 });
        cloud.Records[typeof(SaveMoneyData)] = Money(4, 3);
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 4, playerLv = 12, userName = "Nova" };
        Start();
        Assert.Equal(5, Current().moneys[2]);
        Assert.Equal("Nova", Current<ServerAccountData>().userName);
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

    [Fact]
    public void Who_has_won_the_last_chapter_is_ahead_of_whoever_fights_on_in_it()
    {
        Dictionary<Type, IStorageObject> local = Game(7, 9, 5);
        ((SaveChapterData)local[typeof(SaveChapterData)]).hiddenNum = 1;
        LocalSaveService.SaveAllToLocal("u1", local);
        foreach ((Type type, IStorageObject record) in Game(7, 9, 9, 20)) cloud.Records[type] = record;
        Start();
        Assert.Equal(5, Current().moneys[2]);
    }

    /// <summary>As the storage works it out.</summary>
    static string HashOf(IStorageObject record) =>
        new JObject(SyncedStorageSerializer.SerializeForRemote(record).Properties().OrderBy(static member => member.Name, StringComparer.Ordinal))
            .ToString(Formatting.None).ToSha1();

    static Dictionary<Type, IStorageObject> Game(int chapter, int level, int gold, int played = 1) => new()
    {
        [typeof(GuideData)] = new GuideData { Sequence = 2, played = played },
        [typeof(SaveEquipData)] = new SaveEquipData { Sequence = 2, equipSort = gold },
        [typeof(SaveChapterData)] = new SaveChapterData { Sequence = 2 * gold, chapterId = chapter },
        [typeof(ServerAccountData)] = new ServerAccountData { Sequence = 20 - gold, playerLv = level },
        [typeof(SaveMoneyData)] = Money(gold, 3),
    };

    static (int, int, int) Progress(SaveChapterData chapters, ServerAccountData account, SaveMoneyData money) => (chapters.chapterId, account.playerLv, money.moneys[2]);

    [Fact]
    public void An_old_cloud_is_refused_twice_when_the_device_has_lost_its_saves()
    {
        LocalSaveService.SaveToLocal("u1", typeof(ServerAccountData), new ServerAccountData { Sequence = 2, playerLv = 20 });
        Start();
        LocalSaveService.DeleteAccountLocal("u1");
        cloud.Records[typeof(ServerAccountData)] = new ServerAccountData { Sequence = 9, playerLv = 14 };
        GameSaveManager.Instance.InitLocal();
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
        GameSaveManager.Instance.MarkDirty(typeof(SaveMoneyData));
        MessageCenter.Broadcast(MessageConst.BattleEnd, []);
        Assert.True(GameSaveManager.Instance.CloudReady);
        Assert.Equal(50, Current().moneys[2]);
        // Nor is the cloud told anything in the next battle: it might answer with another game.
        MessageCenter.Broadcast(MessageConst.BattleInited, []);
        GameSaveManager.Instance.FlushDirtyToCloudNow();
        Assert.Empty(cloud.Pushed);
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

    void Finish(Task task) => world.Host.WaitFor(() => task.IsCompleted);
}
