using Backend.Tests.SignIn;
using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Files;

namespace Backend.Tests.Storage;

public sealed class SavingTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_record_is_saved_here_and_there_and_found_again()
    {
        using (StorageWorld world = new(home))
        {
            Chest chest = world.Load<Chest>();
            Assert.Equal((true, "new"), (chest.IsDefault, chest.welcome));
            chest.gold = 7;
            Assert.Equal(FlushStatus.Success, world.Save(chest));
            Assert.Equal((1, 7), world.Held("chest", "gold"));
            Assert.Equal((2, FlushStatus.Skipped), (chest.Sequence, world.Save(chest)));
            chest.gold = 8;
            world.Load<Diary>().text = "dear diary";
            Assert.Equal(FlushStatus.Success, world.Save(chest, world.Load<Diary>()));
            Assert.Equal((2, 8), world.Held("chest", "gold"));
            Assert.Equal((0, 0), world.Held("diary", "text"));
            Assert.Empty(world.Errors);
        }
        using (StorageWorld world = new(home))
        {
            Assert.Equal((8, 3), (world.Load<Chest>().gold, world.Load<Chest>().Sequence));
            Assert.Equal("dear diary", world.Load<Diary>().text);
            Assert.Empty(world.Errors);
        }
    }

    [Fact]
    public void What_was_played_without_the_server_is_kept_and_sent_later()
    {
        home.StopServer();
        for (int start = 0; start < 3; start++)
        {
            using StorageWorld world = new(home, isOnline: false);
            Chest chest = world.Load<Chest>();
            Assert.Equal(start, chest.gold);
            chest.gold++;
            Assert.Equal(FlushStatus.SuccessLocalOnly, world.Save(chest));
        }
        home.StartServer();
        using StorageWorld online = new(home);
        Assert.Equal(3, online.Load<Chest>().gold);
        online.Save(online.Load<Chest>());
        Assert.Equal(3, online.Held("chest", "gold").Value);
    }

    /// <summary>Null: the request arrives, its answer doesn't.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(StatusCode.Unavailable)]
    [InlineData(StatusCode.Cancelled)]
    public void A_request_that_fails_is_sent_again_and_its_content_held_once(StatusCode? failure)
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        if (failure is { } status) home.Faults.Fail("SyncedStoragePutObjectsAtomic", 2, status);
        else home.Faults.LoseAnswer("SyncedStoragePutObjectsAtomic");
        Assert.Equal(FlushStatus.Success, world.Save(chest));
        Assert.Equal(7, world.Held("chest", "gold").Value);
        Assert.Equal(chest.Sequence, world.Held("chest", "gold").Sequence + 1);
        // A bad line is no error; a server that breaks off is.
        Assert.Equal(failure == StatusCode.Cancelled ? 2 : 0, world.Errors.Length);
    }

    [Fact]
    public void What_never_came_through_goes_with_the_next_push_also_after_a_restart()
    {
        using (StorageWorld world = new(home, "\"_maxFlushRetries\": 0"))
        {
            Chest chest = world.Load<Chest>();
            chest.gold = 7;
            home.Faults.Fail("SyncedStoragePutObjectsAtomic", 2);
            world.Storage.MarkDirty(chest);
            Assert.Equal(FlushStatus.LocalSavedRemoteFailed, world.Save(chest));
            Assert.Equal(FlushStatus.LocalSavedRemoteFailed, world.Save(chest));
            Assert.True(world.Storage.IsDirty<Chest>());
        }
        using (StorageWorld world = new(home))
        {
            // The game has read it from a file of its own.
            Chest own = SyncedStorageSerializer.Deserialize<Chest>(SyncedStorageSerializer.SerializeForLocal(world.Load<Chest>()))!;
            Assert.Equal((FlushStatus.Success, FlushStatus.Skipped), (world.Save(own), world.Save(own)));
            Assert.Equal(7, world.Held("chest", "gold").Value);
        }
    }

    [Fact]
    public void Records_that_the_game_goes_on_changing_arrive_in_their_last_state()
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        for (int i = 0; i < 100; i++)
        {
            world.Storage.MarkDirty(chest);
            Task<FlushResult> saving = world.Storage.FlushDirtyNow();
            for (int frame = 0; frame < 3; frame++)
            {
                chest.gems[i * 3 + frame] = chest.gold++;
                world.Storage.MarkDirty(chest);
                world.Host.Frame();
            }
            if (i % 10 == 0) Assert.NotEqual(FlushStatus.Failed, world.Await(saving).Status);
        }
        world.Await(world.Storage.FlushDirtyNow());
        world.Await(world.Storage.FlushDirtyNow());
        Assert.False(world.Storage.IsDirty<Chest>());
        Assert.Equal(300, world.Held("chest", "gold").Value);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void What_is_marked_when_the_player_closes_the_game_is_saved_first()
    {
        using StorageWorld world = new(home, "\"_enableAutomaticBacking\": true");
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Storage.MarkDirty(chest);
        world.Host.Close();
        world.Host.WaitFor(() => world.Host.IsOver, 0.001f);
        Assert.Equal(7, world.Held("chest", "gold").Value);
    }

    [Fact]
    public void Many_records_at_once_are_refused_or_saved_as_a_whole()
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        Assert.Throws<ArgumentException>(() => world.Save());
        Assert.Throws<InvalidOperationException>(() => { world.Storage.MarkDirty(new Chest()); });
        world.Await(world.Storage.DeleteAsync<Chest>());
        Assert.Throws<InvalidOperationException>(() => world.Save(world.Load<TreasureMap>(), chest));
        Assert.Equal((0, 0), world.Held("map", "rooms"));
        Assert.True(world.Load<Chest>().IsDefault);
    }

    /// <summary>What lies in the local file, whether the server has a copy, and where the record comes from then.</summary>
    [Theory]
    [InlineData("damaged", true, 7)]
    [InlineData("damaged", false, 0)]
    [InlineData("", true, 7)]
    [InlineData(null, true, 7)]
    public void A_record_without_a_good_file_comes_from_the_server(string? file, bool isHeld, int gold)
    {
        string path;
        using (StorageWorld earlier = new(home, isOnline: isHeld))
        {
            Chest chest = earlier.Load<Chest>();
            chest.gold = 7;
            earlier.Save(chest);
            path = earlier.FileOf("chest");
        }
        if (file == null) File.Delete(path);
        else File.WriteAllText(path, file);
        using StorageWorld world = new(home);
        Dictionary<Type, IStorageObject> loaded = world.Await(world.Storage.LoadsAsync([typeof(Chest), typeof(TreasureMap)]));
        Assert.Equal((gold, !isHeld), (((Chest)loaded[typeof(Chest)]).gold, loaded[typeof(Chest)].IsDefault));
        Assert.Same(loaded[typeof(Chest)], world.Load<Chest>());
    }

    /// <summary>The set is there, and none of the records has reached its file.</summary>
    [Fact]
    public void Records_of_one_moment_come_together_although_the_game_was_killed_between_their_files()
    {
        using (StorageWorld world = new(home))
        {
            Assert.Equal(FlushStatus.Success, world.Save(world.Load<Chest>(), world.Load<TreasureMap>()));
            Dictionary<string, string> set = new()
            {
                ["chest"] = SyncedStorageSerializer.SerializeForLocal(new Chest { Sequence = 2, gold = 8 }),
                ["map"] = SyncedStorageSerializer.SerializeForLocal(new TreasureMap { Sequence = 2, rooms = 3 }),
            };
            string path = Path.Combine(Path.GetDirectoryName(world.FileOf("chest"))!, "changes.set");
            world.Await(QueltoPlimsaServices.Get<ICompressedFileSystem>().WriteTextAsync(path, SyncedStorageSerializer.SerializeSet(set), CompressionAlgo.None, false));
        }
        using StorageWorld later = new(home);
        Assert.Equal((8, 3), (later.Load<Chest>().gold, later.Load<TreasureMap>().rooms));
    }

    /// <summary>He has been given what it says, and the game may be closed before the server answers.</summary>
    [Fact]
    public void What_never_leaves_the_device_is_on_the_disk_at_once_although_the_server_keeps_everybody_waiting()
    {
        using (StorageWorld world = new(home))
        {
            (Chest chest, Diary diary) = (world.Load<Chest>(), world.Load<Diary>());
            world.BeginTakeOver();
            chest.gold = 7;
            Task<FlushResult> pushing = world.Storage.Flush(chest);
            diary.text = "got a prize";
            Assert.Equal(FlushStatus.SuccessLocalOnly, world.Save(diary));
            Assert.False(pushing.IsCompleted);
        }
        using StorageWorld next = new(home, isOnline: false);
        Assert.Equal("got a prize", next.Load<Diary>().text);
    }

    /// <summary>A folder in its place stands for another program that holds the file.</summary>
    [Fact]
    public void A_file_that_cant_be_replaced_stops_no_other_and_its_record_is_safe_beside_it()
    {
        string held;
        using (StorageWorld world = new(home))
        {
            held = world.FileOf("map");
            Directory.CreateDirectory(held);
            for (int day = 1; day < 4; day++)
            {
                world.Load<Chest>().gold = world.Load<TreasureMap>().rooms = day;
                Assert.Equal(FlushStatus.Success, world.Save(world.Load<Chest>(), world.Load<TreasureMap>()));
            }
            world.Load<Chest>().gold = 4;
            Assert.Equal(FlushStatus.Success, world.Save(world.Load<Chest>()));
        }
        using (StorageWorld world = new(home, isOnline: false)) Assert.Equal((4, 3), (world.Load<Chest>().gold, world.Load<TreasureMap>().rooms));
        Directory.Delete(held);
        using StorageWorld last = new(home, isOnline: false);
        last.Save(last.Load<Diary>());
        Assert.True(File.Exists(held));
        Assert.Equal(3, last.Load<TreasureMap>().rooms);
    }

    /// <summary>As with a full disk. What stays on the device has nobody else to keep it.</summary>
    [Fact]
    public void What_the_disk_refuses_goes_to_the_server_all_the_same_or_the_save_has_failed()
    {
        using Holder disk = new();
        using (StorageWorld world = new(home, "\"_maxFlushRetries\": 0"))
        {
            (Chest chest, TreasureMap map, Diary diary) = (world.Load<Chest>(), world.Load<TreasureMap>(), world.Load<Diary>());
            foreach (string key in (string[])["chest", "map", "diary"]) disk.Hold(world.FileOf(key));
            disk.Hold(Path.Combine(Path.GetDirectoryName(world.FileOf("chest"))!, "changes.set"));
            for (int day = 1; day < 4; day++)
            {
                (chest.gold, map.rooms) = (day, day);
                Assert.Equal(FlushStatus.Success, world.Save(chest, map));
            }
            diary.text = "full";
            Assert.Throws<FailedToSaveLocalError>(() => world.Save(diary));
            home.Faults.Fail("SyncedStoragePutObjectsAtomic");
            chest.gold = 4;
            Assert.Throws<FailedToSaveLocalError>(() => world.Save(chest));
            disk.LetGo();
        }
        using StorageWorld next = new(home);
        Assert.Equal((3, 3, ""), (next.Load<Chest>().gold, next.Load<TreasureMap>().rooms, next.Load<Diary>().text));
    }

    /// <summary>Another installation has written last, before this one starts and again while it runs: each time both have to agree first.</summary>
    [Fact]
    public void A_full_disk_keeps_nobody_from_going_on_where_his_other_device_was()
    {
        using Holder disk = new();
        using (StorageWorld world = new(home))
        {
            world.Load<Chest>().gold = 1;
            world.Save(world.Load<Chest>(), world.Load<TreasureMap>());
            world.TakeOver(("chest", "gold", 2));
            foreach (string key in (string[])["chest", "map"]) disk.Hold(world.FileOf(key));
            disk.Hold(Path.Combine(Path.GetDirectoryName(world.FileOf("chest"))!, "changes.set"));
        }
        using (StorageWorld world = new(home))
        {
            (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
            Assert.Equal((2, 2), (chest.gold, world.Held("chest", "gold").Value));
            chest.gold = 3;
            Assert.Equal(FlushStatus.Success, world.Save(chest));
            world.TakeOver();
            map.rooms = 4;
            Assert.Equal(FlushStatus.SuccessAfterSync, world.Save(map));
            Assert.Equal((3, 4), (world.Held("chest", "gold").Value, world.Held("map", "rooms").Value));
            disk.LetGo();
            world.Save(map);
        }
        using StorageWorld next = new(home, isOnline: false);
        Assert.Equal((3, 4), (next.Load<Chest>().gold, next.Load<TreasureMap>().rooms));
    }

    /// <summary>What is left still belongs to who was here, and the next player is signed in when it is gone.</summary>
    /// <param name="isNameHeld">Then nobody can tell at first whose it is.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_cant_be_deleted_at_a_sign_out_never_becomes_the_next_players(bool isNameHeld)
    {
        using Holder holder = new();
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Save(chest, world.Load<TreasureMap>());
        holder.Hold(world.FileOf("chest"));
        world.SignOut();
        if (isNameHeld)
        {
            holder.LetGo();
            holder.Hold(Path.Combine(Path.GetDirectoryName(world.FileOf("chest"))!, ".owner"), Denied.Reading);
        }
        Assert.Throws<IOException>(() => world.SignInAs("another player"));
        holder.LetGo();
        world.Await(world.Storage.EnsureSyncedAsync());
        Assert.Equal((true, 0), (chest.IsDeleted, world.Load<Chest>().gold));
        Assert.Equal((0, 0), world.Held("chest", "gold"));
    }

    /// <summary>A virus scanner looks at it as soon as it is new, each time.</summary>
    [Fact]
    public void A_set_that_cant_be_deleted_takes_back_nothing_that_is_newer()
    {
        using Holder scanner = new();
        using (StorageWorld world = new(home))
        {
            (Chest chest, TreasureMap map) = (world.Load<Chest>(), world.Load<TreasureMap>());
            scanner.Hold(Path.Combine(Path.GetDirectoryName(world.FileOf("chest"))!, "changes.set"), Denied.Deleting);
            (chest.gold, map.rooms) = (1, 1);
            Assert.Equal(FlushStatus.Success, world.Save(chest, map));
            chest.gold = 2;
            Assert.Equal(FlushStatus.Success, world.Save(chest));
            Assert.Empty(world.Errors);
        }
        using StorageWorld next = new(home, isOnline: false);
        Assert.Equal((2, 1), (next.Load<Chest>().gold, next.Load<TreasureMap>().rooms));
    }

    [Fact]
    public void What_the_server_holds_is_read_past_this_device_and_only_kept_as_a_whole()
    {
        using StorageWorld world = new(home);
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Save(chest);
        world.PutAsThisDevice(("chest", "gold", 50));
        Type[] both = [typeof(Chest), typeof(TreasureMap)];
        Assert.Throws<FileNotFoundException>(() => world.Await(world.Storage.GetObjectsAsync(both, true, false)));
        Chest foreign = (Chest)world.Await(world.Storage.GetRemoteObjectsAsync(NorvekPackage.ApiService.AuthToken!, both, true))[typeof(Chest)];
        Assert.Equal((50, 0, null), (foreign.gold, foreign.Sequence, foreign.AncestorHash));
        Assert.Same(chest, world.Load<Chest>());

        Dictionary<Type, IStorageObject> kept = world.Await(world.Storage.GetObjectsAsync(both, true, true));
        Assert.Equal((50, 3, true), (world.Load<Chest>().gold, kept[typeof(Chest)].Sequence, kept[typeof(TreasureMap)].IsDefault));
        Assert.False(File.Exists(world.FileOf("map")));
    }

    [Fact]
    public void Another_player_on_this_device_finds_nothing_of_the_first()
    {
        using StorageWorld world = new(home);
        string first = world.UserId;
        Chest chest = world.Load<Chest>();
        chest.gold = 7;
        world.Load<Diary>().text = "secret";
        world.Save(chest, world.Load<Diary>());
        TaskCompletionSource<IReadOnlyList<Type>> dead = new();
        world.Storage.OnStorageInvalidated += dead.SetResult;
        world.SignInAs("another player");
        Assert.NotEqual(first, world.UserId);
        Assert.True(chest.IsDeleted);
        Assert.Contains(typeof(Chest), world.Await(dead.Task));
        Assert.Equal((0, ""), (world.Load<Chest>().gold, world.Load<Diary>().text));
    }
}
