using Quelto.Norvek.Storage;
using Structure;

namespace Game.Tests;

public sealed class LocalSaveTests : IDisposable
{
    const string User = "u1";

    readonly GameWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("", "/jfVpEksPKlDRsPExALAig==")]
    [InlineData("{\"a\":1}", "9ZY5cppzRkr312ToboeSnQ==")]
    public void The_cipher_gives_what_other_tools_give(string text, string expected)
    {
        Assert.Equal(expected, AESCryptUtils.EncryptS2S(text, "abcdefghijklmnopqrstuvwxyz"));
        Assert.Equal(text, AESCryptUtils.DecryptS2S(expected, "abcdefghijklmnopqrstuvwxyz"));
    }

    [Theory]
    [InlineData(null, "default"), InlineData("", "default"), InlineData("a/b:c\\d", "a_b_c_d"), InlineData("..", "__"), InlineData("a.b", "a.b")]
    public void A_user_id_names_a_folder_inside_the_saves(string? id, string folder) => Assert.Equal(folder, Path.GetFileName(LocalSaveService.GetUserDir(id)));

    [Fact]
    public void Every_record_keeps_its_values_before_the_cloud_has_seen_it()
    {
        foreach (Type type in GameSaveManager.GetSaveDataTypes())
        {
            IStorageObject record = GameSaveManager.Instance.CreateDefaultInstance(type);
            record.AncestorHash = "changed";
            LocalSaveService.SaveToLocal(User, type, record);
            IStorageObject? read = LocalSaveService.LoadFromLocal(User, type);
            Assert.Equal(("changed", 1L), (read?.AncestorHash, read!.Sequence));
        }
        Save(7);
        Assert.Equal(7, Load()!.moneys[2]);
    }

    /// <summary>The cloud brought it from the player's other device.</summary>
    [Fact]
    public void What_only_a_newer_program_knows_stays_in_the_file()
    {
        const string newer = """{"moneys":{"2":5},"sequence":4,"sailed":"2026-12-23T04:05:06.0000000+02:00"}""";
        Directory.CreateDirectory(LocalSaveService.GetUserDir(User));
        File.WriteAllBytes(Main, LocalSaveService.Encipher(newer));
        LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), Load());
        Assert.Contains("\"sailed\":\"2026-12-23T04:05:06.0000000+02:00\"", LocalSaveService.Decipher(File.ReadAllBytes(Main)));
    }

    /// <summary>A feature has left the game with an update, or is yet to come to this device.</summary>
    [Fact]
    public void Tasks_of_another_version_cost_the_player_no_others()
    {
        const string json = """
            {"taskDataDic":{"Regatta":{"Login":{"Count":1}},"DailyTask":{"CatchFish":{"Stage":2},"KillEnemy":{"Stage":3,"Count":40}}},"TutorialTaskId":1007,"sequence":4}
            """;
        Directory.CreateDirectory(LocalSaveService.GetUserDir(User));
        File.WriteAllBytes(Path.Combine(LocalSaveService.GetUserDir(User), "SaveTaskData.dat"), LocalSaveService.Encipher(json));
        SaveTaskData read = (SaveTaskData)LocalSaveService.LoadFromLocal(User, typeof(SaveTaskData))!;
        (ETaskSystem system, Dictionary<ETaskType, TaskStruct> tasks) = Assert.Single(read.taskDataDic);
        (ETaskType type, TaskStruct task) = Assert.Single(tasks);
        Assert.Equal((ETaskSystem.DailyTask, ETaskType.KillEnemy, 3, 40, 1007), (system, type, task.Stage, task.Count, read.TutorialTaskId));
    }

    [Theory]
    [InlineData("cut"), InlineData("empty"), InlineData("scrambled"), InlineData("foreign"), InlineData("swapped"), InlineData("missing")]
    public void A_damaged_file_costs_nothing_and_stays_for_whoever_wants_to_mend_it(string damage)
    {
        Save(1);
        Save(2);
        byte[] bytes = File.ReadAllBytes(Main);
        switch (damage)
        {
            case "cut": File.WriteAllBytes(Main, bytes[..(bytes.Length / 2 + 3)]); break;
            case "empty": File.WriteAllBytes(Main, []); break;
            case "scrambled": File.WriteAllBytes(Main, [.. bytes.Select(one => (byte)(one ^ 77))]); break;
            case "foreign": File.WriteAllText(Main, "something else"); break;
            case "swapped":
                LocalSaveService.SaveToLocal(User, typeof(SaveChapterData), new SaveChapterData());
                File.Copy(Path.Combine(LocalSaveService.GetUserDir(User), "SaveChapterData.dat"), Main, true);
                break;
            default: File.Delete(Main); break;
        }
        Assert.Equal(2, Load()!.moneys[2]);
        Assert.Equal(damage == "missing" ? 0 : 1, Damaged.Length);
        Save(3);
        File.WriteAllBytes(Main, [1, 2, 3]);
        Assert.Equal(3, Load()!.moneys[2]);
        Assert.False(LocalSaveService.HasLostRecords);
    }

    [Fact]
    public void One_wrong_bit_anywhere_is_noticed()
    {
        LocalSaveService.SaveToLocal(User, typeof(SaveChapterData), new SaveChapterData { chapterId = 3 });
        string file = Path.Combine(LocalSaveService.GetUserDir(User), "SaveChapterData.dat");
        byte[] bytes = File.ReadAllBytes(file);
        for (int i = 0; i < bytes.Length; i++)
        {
            bytes[i] ^= 1;
            File.WriteAllBytes(file, bytes);
            bytes[i] ^= 1;
            Assert.Equal(3, ((SaveChapterData?)LocalSaveService.LoadFromLocal(User, typeof(SaveChapterData)))!.chapterId);
            File.Delete(Assert.Single(Damaged));
        }
    }

    [Fact]
    public void A_record_whose_files_are_all_damaged_is_reported_and_its_files_are_kept()
    {
        Save(1);
        File.WriteAllBytes(Main, [1, 2, 3]);
        File.WriteAllBytes(Main + ".bak", []);
        Assert.Null(Load());
        Assert.Equal((true, 2), (LocalSaveService.HasLostRecords, Damaged.Length));
        LocalSaveService.HasLostRecords = false;
        Save(5);
        Assert.Equal((5, 2), (Load()!.moneys[2], Damaged.Length));
    }

    [Fact]
    public void A_record_that_was_saved_long_ago_has_the_same_backup()
    {
        string backup = Main + ".bak";
        Save(1);
        byte[] older = File.ReadAllBytes(backup);
        Save(450);
        // What an older release has left.
        File.WriteAllBytes(backup, older);
        Assert.Equal(450, Load()!.moneys[2]);
        Save(450);
        File.Delete(Main);
        Assert.True(LocalSaveService.HasLocalData(User));
        Assert.Equal(450, Load()!.moneys[2]);
    }

    [Fact]
    public void Records_that_were_saved_together_come_back_together()
    {
        SaveMoneyData money = new() { moneys = { [2] = 1 } };
        SaveChapterData chapter = new() { chapterId = 1 };
        Dictionary<Type, IStorageObject> records = new() { [typeof(SaveMoneyData)] = money, [typeof(SaveChapterData)] = chapter };
        LocalSaveService.SaveAllToLocal(User, records);
        (money.moneys[2], chapter.chapterId) = (2, 2);
        // The second file can't be written, as on a disk that has just become full.
        string blocked = Path.Combine(LocalSaveService.GetUserDir(User), "SaveChapterData.dat.tmp");
        Directory.CreateDirectory(blocked);
        LocalSaveService.SaveAllToLocal(User, records);
        Assert.Equal((2, 2), (Load()!.moneys[2], ((SaveChapterData)LocalSaveService.LoadFromLocal(User, typeof(SaveChapterData))!).chapterId));
        Directory.Delete(blocked);
        Save(3);
        Assert.Equal((3, 2), (Load()!.moneys[2], ((SaveChapterData)LocalSaveService.LoadFromLocal(User, typeof(SaveChapterData))!).chapterId));
        Assert.Empty(Directory.GetFiles(LocalSaveService.GetUserDir(User), "*.set"));
    }

    [Fact]
    public void Saves_that_move_to_where_they_are_stay()
    {
        LocalSaveService.SaveToLocal("", typeof(SaveMoneyData), new SaveMoneyData());
        LocalSaveService.MigrateUserDir("", "default");
        Assert.True(LocalSaveService.HasLocalData("default"));
    }

    [Fact]
    public void A_full_disk_is_reported_and_leaves_what_was_saved()
    {
        const string full = "/dev/full";
        if (!File.Exists(full)) return;
        int reports = 0;
        LocalSaveService.Failed += Count;
        Save(1);
        string temporary = Path.Combine(LocalSaveService.GetUserDir(User), "changes.set.tmp");
        File.CreateSymbolicLink(temporary, full);
        Save(2);
        Save(3);
        Assert.Equal((1, 1, true), (reports, Load()!.moneys[2], LocalSaveService.IsFailing));
        // He may have missed it.
        world.Host.Run(200, 1);
        Save(3);
        Assert.Equal(2, reports);
        File.Delete(temporary);
        Save(4);
        Assert.Equal((2, 4, false), (reports, Load()!.moneys[2], LocalSaveService.IsFailing));
        LocalSaveService.Failed -= Count;

        void Count() => reports++;
    }

    [Fact]
    public void Text_files_of_older_releases_are_read_and_a_folder_moves_to_its_user()
    {
        string folder = LocalSaveService.GetUserDir("");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "META.JSON"), "{}");
        Assert.False(LocalSaveService.HasLocalData(""));
        File.WriteAllText(Path.Combine(folder, "SaveMoneyData.json"), "  {\"moneys\":{\"2\":5}}");
        LocalSaveService.MigrateUserDir("", User);
        Assert.Equal((5, 2L), (Load()!.moneys[2], Load()!.Sequence));
        Assert.False(Directory.Exists(folder));
    }

    static string Main => Path.Combine(LocalSaveService.GetUserDir(User), "SaveMoneyData.dat");
    static string[] Damaged => Directory.GetFiles(LocalSaveService.GetUserDir(User), "*.damaged");

    static void Save(int gold) => LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), new SaveMoneyData { moneys = { [2] = gold } });

    static SaveMoneyData? Load() => (SaveMoneyData?)LocalSaveService.LoadFromLocal(User, typeof(SaveMoneyData));
}
