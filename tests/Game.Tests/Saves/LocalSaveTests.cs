using Quelto.Norvek.Storage;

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
        Assert.Equal(24, GameSaveManager.GetSaveDataTypes().Length);
    }

    [Theory]
    [InlineData("cut"), InlineData("empty"), InlineData("scrambled"), InlineData("foreign"), InlineData("swapped"), InlineData("missing")]
    public void A_damaged_file_costs_one_save_at_most_and_the_next_one_keeps_the_good_backup(string damage)
    {
        Save(1);
        Save(2);
        string main = Path.Combine(LocalSaveService.GetUserDir(User), "SaveMoneyData.dat");
        byte[] bytes = File.ReadAllBytes(main);
        switch (damage)
        {
            case "cut": File.WriteAllBytes(main, bytes[..(bytes.Length / 2 + 3)]); break;
            case "empty": File.WriteAllBytes(main, []); break;
            case "scrambled": File.WriteAllBytes(main, [.. bytes.Select(one => (byte)(one ^ 77))]); break;
            case "foreign": File.WriteAllText(main, "something else"); break;
            case "swapped":
                LocalSaveService.SaveToLocal(User, typeof(SaveChapterData), new SaveChapterData());
                File.Copy(Path.Combine(LocalSaveService.GetUserDir(User), "SaveChapterData.dat"), main, true);
                break;
            default: File.Delete(main); break;
        }
        Assert.Equal(1, Load()!.moneys[2]);
        Save(3);
        File.WriteAllBytes(main, [1, 2, 3]);
        Assert.Equal(1, Load()!.moneys[2]);
    }

    [Fact]
    public void After_a_lost_file_saves_have_backups_again()
    {
        Save(1);
        Save(2);
        string main = Path.Combine(LocalSaveService.GetUserDir(User), "SaveMoneyData.dat");
        File.Delete(main);
        Load();
        Save(3);
        Save(4);
        File.WriteAllBytes(main, [1, 2, 3]);
        Assert.Equal(3, Load()!.moneys[2]);
    }

    [Fact]
    public void Saves_that_move_to_where_they_are_stay()
    {
        LocalSaveService.SaveToLocal("", typeof(SaveMoneyData), new SaveMoneyData());
        LocalSaveService.MigrateUserDir("", "default");
        Assert.True(LocalSaveService.HasLocalData("default"));
    }

    [Fact]
    public void Records_written_while_the_game_goes_on_come_to_the_disk_in_their_order()
    {
        for (int i = 1; i <= 20; i++) LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), new SaveMoneyData { moneys = { [2] = i } }, true);
        Assert.Equal(20, Load()!.moneys[2]);
        File.Delete(Path.Combine(LocalSaveService.GetUserDir(User), "SaveMoneyData.dat"));
        Assert.Equal(19, Load()!.moneys[2]);
    }

    [Fact]
    public void A_record_that_could_not_be_written_in_passing_is_written_at_the_end()
    {
        SaveMoneyData record = new() { moneys = { [2] = 5 } };
        string blocked = Path.Combine(LocalSaveService.GetUserDir(User), "SaveMoneyData.dat.tmp");
        Directory.CreateDirectory(blocked);
        LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), record, true);
        LocalSaveService.Finish();
        Directory.Delete(blocked);
        LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), record);
        Assert.Equal(5, Load()!.moneys[2]);
    }

    [Fact]
    public void A_full_disk_is_reported_and_leaves_what_was_saved()
    {
        const string full = "/dev/full";
        if (!File.Exists(full)) return;
        int reports = 0;
        LocalSaveService.Failed += Count;
        Save(1);
        string temporary = Path.Combine(LocalSaveService.GetUserDir(User), "SaveMoneyData.dat.tmp");
        File.CreateSymbolicLink(temporary, full);
        Save(2);
        Save(3);
        Assert.Equal((1, 1), (reports, Load()!.moneys[2]));
        File.Delete(temporary);
        Save(4);
        Assert.Equal((1, 4), (reports, Load()!.moneys[2]));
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

    static void Save(int gold) => LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), new SaveMoneyData { moneys = { [2] = gold } });

    static SaveMoneyData? Load() => (SaveMoneyData?)LocalSaveService.LoadFromLocal(User, typeof(SaveMoneyData));
}
