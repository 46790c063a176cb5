using Backend.Tests.SignIn;
using Google.Protobuf.WellKnownTypes;
using Quelto.Norvek.Storage;

namespace Backend.Tests.Storage;

/// <summary>Another installation of the same player writes while this one is open, or was there before it.</summary>
public sealed class TwoDeviceTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void Who_writes_becomes_the_master_and_gets_what_the_other_has_done()
    {
        using StorageWorld world = new(home);
        (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
        (chest.gold, map.rooms) = (7, 1);
        Assert.Equal(FlushStatus.Success, world.Save(chest, map));
        world.TakeOver(("chest", "gold", 50));
        map.rooms = 2;
        world.Storage.MarkDirty(chest);
        List<(int, int)> seen = [];
        world.Storage.OnContentReplaced += () => seen.Add((chest.gold, map.rooms));
        Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(map));
        Assert.Equal([(50, 1)], seen);
        Assert.False(world.Storage.IsDirty<Chest>());
        Assert.Equal((50, 1), (chest.gold, map.rooms));
        Assert.Equal((50, 1), (world.Held("chest", "gold").Value, world.Held("map", "rooms").Value));
        chest.gold = 51;
        Assert.Equal(FlushStatus.Success, world.Save(chest));
        Assert.Single(seen);
        Assert.Equal(51, world.Held("chest", "gold").Value);
        Assert.Empty(world.Errors);
    }

    /// <summary>
    /// What this device had unsent when the other one wrote, and what it has after its next start: all records are of one side. Here it is the
    /// other one's, whenever that has written anything.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 7, 1)]
    [InlineData(0, 0, 50, 0, 50, 1)]
    [InlineData(8, 0, 0, 0, 8, 1)]
    [InlineData(8, 0, 0, 60, 7, 60)]
    [InlineData(8, 2, 50, 60, 50, 60)]
    public void At_the_next_start_all_records_are_of_one_side(int gold, int rooms, int otherGold, int otherRooms, int expectedGold, int expectedRooms)
    {
        using (StorageWorld world = new(home, "\"_maxFlushRetries\": 0"))
        {
            (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
            (chest.gold, map.rooms) = (7, 1);
            world.Save(chest, map);
            (chest.gold, map.rooms) = (gold > 0 ? gold : 7, rooms > 0 ? rooms : 1);
            home.Faults.Fail("SyncedStoragePutObjectsAtomic", gold > 0 ? 1 : 0);
            if (gold > 0) Assert.Equal(FlushStatus.LocalSavedRemoteFailed, world.Save(chest, map));
            (string, string, int Value)[] changes = [("chest", "gold", otherGold), ("map", "rooms", otherRooms)];
            world.TakeOver([.. changes.Where(static change => change.Value > 0)]);
        }
        using (StorageWorld world = new(home))
        {
            Assert.Equal((expectedGold, expectedRooms), (world.Load<Chest>().gold, world.Load<TreasureMap>().rooms));
            Assert.Equal((expectedGold, expectedRooms), (world.Held("chest", "gold").Value, world.Held("map", "rooms").Value));
            Assert.Empty(world.Errors);
        }
    }

    /// <summary>The answer is on its way to the disk when he earns more than the other installation has.</summary>
    [Fact]
    public void What_the_player_does_while_another_game_comes_in_counts()
    {
        Chest chest = null!;
        using StorageWorld world = new(home, resolver: new RicherOne(() => chest.gold = 60));
        chest = world.Load<Chest>();
        chest.gold = 7;
        world.Save(chest);
        world.TakeOver(("chest", "gold", 50));
        chest.gold = 8;
        Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(chest));
        Assert.Equal((60, 60), (chest.gold, world.Held("chest", "gold").Value));
    }

    [Fact]
    public void What_the_player_does_while_his_own_game_stays_counts()
    {
        using StorageWorld world = new(home, resolver: new RicherOne(static () => { }));
        Chest chest = world.Load<Chest>();
        chest.gold = 1000;
        world.Save(chest);
        for (int round = 1; round <= 5; round++)
        {
            world.TakeOver(("chest", "gold", round));
            int gold = ++chest.gold;
            Task saving = world.Storage.Flush(chest);
            world.Host.WaitFor(() =>
            {
                Assert.Equal(gold, chest.gold);
                chest.gold = ++gold;
                return saving.IsCompleted;
            }, 0.001f);
            Assert.Equal(gold, chest.gold);
        }
    }

    /// <summary>A copy of this device's folder was used elsewhere, so that the server takes both for the same installation.</summary>
    [Fact]
    public void Of_a_game_that_makes_way_nothing_stays_at_the_server()
    {
        using StorageWorld world = new(home, resolver: new RicherOne(static () => { }));
        (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
        (chest.gold, map.rooms) = (7, 1);
        world.Save(chest, map);
        world.PutAsThisDevice(("chest", "gold", 50), ("map", "rooms", 60));
        chest.gold = 100;
        world.Save(chest);
        Assert.Equal((100, 1), (chest.gold, map.rooms));
        Assert.Equal((100, 1), (world.Held("chest", "gold").Value, world.Held("map", "rooms").Value));
    }

    [Fact]
    public void What_was_played_with_a_copy_of_this_devices_folder_is_there_at_the_next_start()
    {
        using (StorageWorld world = new(home))
        {
            (world.Load<Chest>().gold, world.Load<TreasureMap>().rooms) = (7, 1);
            world.Save(world.Load<Chest>(), world.Load<TreasureMap>());
            world.PutAsThisDevice(("chest", "gold", 50));
        }
        using (StorageWorld world = new(home)) Assert.Equal((50, 1), (world.Load<Chest>().gold, world.Load<TreasureMap>().rooms));
    }

    sealed class RicherOne(Action then) : IConflictResolver
    {
        public Task<ConflictResolution> Resolve(IReadOnlyList<ConflictInfo> conflicts, CancellationToken cancellationToken)
        {
            ConflictInfo chests = conflicts.Single(static one => one.Key == "chest");
            bool isRemote = ((Chest)chests.RemoteObject!).gold > ((Chest)chests.LocalObject!).gold;
            then();
            return Task.FromResult(isRemote ? ConflictResolution.UseRemote : ConflictResolution.UseLocal);
        }
    }

    /// <summary>Else its gold would be gone, and what it has bought would stay.</summary>
    [Fact]
    public void A_record_that_the_server_has_never_held_is_a_new_one_when_the_others_are_replaced()
    {
        using StorageWorld world = new(home);
        (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
        chest.gold = 7;
        world.Save(chest);
        world.TakeOver(("chest", "gold", 50));
        map.rooms = 2;
        Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(map));
        Assert.Equal((50, 0, true), (chest.gold, map.rooms, map.IsDefault));
    }

    [Fact]
    public void A_record_that_this_device_lacks_is_never_sent_as_a_new_one()
    {
        using (StorageWorld world = new(home)) world.Load<Chest>();
        using (StorageWorld world = new(home))
        {
            world.TakeOver(("map", "rooms", 5));
            world.Load<Chest>().gold = 1;
            Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(world.Load<Chest>()));
            Assert.Equal((5, 5), (world.Load<TreasureMap>().rooms, world.Held("map", "rooms").Value));
        }
    }

    /// <summary>He may have been away meanwhile. Who plays on changes nothing but the gold after it, and the rest has to come all the same.</summary>
    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 4)]
    [InlineData(true, 2)]
    public void A_server_that_was_restored_from_an_older_copy_gets_all_records_of_one_moment(bool isPlaying, int last)
    {
        StorageWorld world = new(home);
        (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
        Save(1, chest);
        Action restore = home.CopyServer();
        for (int i = 2; i <= last; i++) Save(map.rooms = i, chest, map);
        if (!isPlaying) world.Dispose();
        restore();
        if (!isPlaying)
        {
            world = new(home);
            (chest, map) = (world.Load<Chest>(), world.Load<TreasureMap>());
        }
        Save(5, isPlaying ? [chest] : [chest, map]);
        Assert.Equal((5, last), (world.Held("chest", "gold").Value, world.Held("map", "rooms").Value));
        world.Dispose();
        using StorageWorld next = new(home);
        Assert.Equal(FlushStatus.Skipped, next.Save(next.Load<Chest>(), next.Load<TreasureMap>()));

        void Save(int gold, params IStorageObject[] objects)
        {
            chest.gold = gold;
            Assert.True(world.Save(objects) is FlushStatus.Success or FlushStatus.SuccessAfterSync);
        }
    }

    [Fact]
    public void A_gift_arrives_with_the_next_save_and_undoes_nothing()
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Save(chest);
        world.Await(home.Override(world.UserId, "chest", new() { Fields = { ["gold"] = Value.ForNumber(1000) } }));
        world.Await(home.Override(world.UserId, "from a later version", new()));
        chest.keys = 3;
        Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(chest));
        Assert.Equal((1000, 3), (chest.gold, chest.keys));
        Assert.Equal(1000, world.Held("chest", "gold").Value);
        chest.gold--;
        Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(chest));
        Assert.Equal(999, world.Held("chest", "gold").Value);
        chest.gold--;
        Assert.Equal(FlushStatus.Success, world.Save(chest));
        Assert.Equal(998, world.Held("chest", "gold").Value);
    }

    /// <summary>This device is the master, so the server sends nothing but the gift.</summary>
    [Fact]
    public void A_gift_for_a_record_whose_file_is_gone_comes_on_top_of_what_the_server_has()
    {
        using (StorageWorld world = new(home))
        {
            Chest chest = world.Load<Chest>();
            (chest.gold, chest.keys) = (11, 3);
            world.Save(chest);
            world.Await(home.Override(world.UserId, "chest", new() { Fields = { ["gold"] = Value.ForNumber(1000) } }));
            File.Delete(world.FileOf("chest"));
        }
        for (int start = 0; start < 2; start++)
        {
            using StorageWorld world = new(home);
            Assert.Equal((1000, 3), (world.Load<Chest>().gold, world.Load<Chest>().keys));
            world.Save(world.Load<Chest>());
            Assert.Equal(1000, world.Held("chest", "gold").Value);
        }
    }

    /// <summary>The game reads its records from files of its own, and comes with them after the start.</summary>
    [Fact]
    public void A_gift_isnt_undone_by_an_object_that_doesnt_know_of_it()
    {
        using (StorageWorld world = new(home))
        {
            world.Save(world.Load<Chest>());
            world.Await(home.Override(world.UserId, "chest", new() { Fields = { ["gold"] = Value.ForNumber(1000) } }));
        }
        using (StorageWorld world = new(home))
        {
            Chest stored = world.Load<Chest>(), own = new() { Sequence = stored.Sequence, AncestorHash = stored.AncestorHash, keys = 3 };
            FlushResult result = world.Await(world.Storage.Flush(own));
            Assert.Equal((FlushStatus.SuccessAfterSync, true), (result.Status, result.HasOverrides));
            Assert.Equal((1000, 3), (own.gold, own.keys));
            own.gold--;
            Assert.False(world.Await(world.Storage.Flush(own)).HasOverrides);
            Assert.Equal(999, world.Held("chest", "gold").Value);
        }
    }

    [Fact]
    public void A_record_is_deleted_although_another_installation_has_written()
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Save(chest);
        world.TakeOver();
        world.Await(world.Storage.DeleteAsync<Chest>());
        Assert.Equal((0, 0), world.Held("chest", "gold"));
        Assert.Equal(0, world.Load<Chest>().gold);
    }

    [Fact]
    public void A_refused_synchronisation_is_not_taken_for_a_save()
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Save(chest);
        world.TakeOver();
        chest.gold = 8;
        home.Faults.Fail("SyncedStorageCompleteSync");
        Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(chest));
        Assert.Equal(8, world.Held("chest", "gold").Value);
    }
}
