/*
 * Damages, scrambles and misconfigures what a game reads at its start, and checks that the
 * complaint names the culprit. The package test works on a copy of the real content, so that the
 * damage and the repair stay in the temporary folder. The settings tests change state of the whole
 * process, the current directory or the base directory, and put it back in a finally block before
 * Dispose deletes the folder.
 */
using Boot;
using Engine.Assets;
using GamePlay.Panel;

namespace Game.Tests.Boot;

public sealed class PackageTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public void Dispose() => folder.Delete(true);

    [Theory]
    [InlineData("DefaultPackage.data.bundle", "cut off"), InlineData("DefaultPackage.sounds.bundle", "changed"), InlineData("DefaultPackage.manifest", "cut off")]
    public void A_damaged_package_is_named_and_another_try_finds_it_mended(string name, string damage)
    {
        string content = Path.Combine(folder.FullName, "content"), real = Settings.Load().Content;
        Directory.CreateDirectory(content);
        foreach (string file in Directory.EnumerateFiles(real).Where(file => Path.GetExtension(file) is ".bundle" or ".manifest"))
            File.Copy(file, Path.Combine(content, Path.GetFileName(file)));
        string bundle = Path.Combine(content, name);
        using (FileStream file = File.Open(bundle, FileMode.Open))
        {
            if (damage == "cut off") file.SetLength(file.Length / 2);
            // Length is read again after the cut, so the two bytes land in the middle of what is
            // left. A file of 1000 bytes is cut to 500 and changed at 250 and 251, while one that
            // is not cut keeps its length and changes at 500 and 501.
            file.Position = file.Length / 2;
            file.WriteByte(1);
            file.WriteByte(2);
        }

        string data = Path.Combine(folder.FullName, "data");
        GameRun.MakePlayer(data, 1);
        using GameRun game = new(data, "--content", content);
        // The box has to be the last child of the canvas and switched on. While there is no canvas
        // yet, the pattern fails on null and the wait goes on.
        game.WaitFor(static () => Scenes.Find("PatchWindow/Canvas")?.Children[^1] is { Name: "MessageBox", IsOn: true });
        Assert.Contains(name, Assert.Single(game.Host.Logged(LogLevel.Warning)));
        SceneObject box = Scenes.Find("PatchWindow/Canvas")!.Children[^1];
        Assert.Contains(name, box.FindBelow("txt_content")!.Get<Engine.UI.Text>()!.Content);
        // The whole file has to be back before the click, because the click starts the other try.
        File.Copy(Path.Combine(real, Path.GetFileName(bundle)), bundle, true);
        box.FindBelow("btn_ok")!.Get<Engine.UI.Controls.Button>()!.Click();
        game.WaitFor<UIMain>();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_scrambled_bundle_reads_the_same_in_pieces_of_any_size()
    {
        GameDecryption.KEY = 77;
        // The lambda fills both arrays in one pass: it stores the value in plain and hands the
        // same value on to scrambled. Values wrap at 256, so index 37 gives 259 and is stored as
        // 3.
        byte[] plain = new byte[1000], scrambled = [.. plain.Select((_, i) => (byte)(plain[i] = (byte)(i * 7)))];
        GameDecryption.Scramble(scrambled);
        using GameDecryptionStream stream = new(new MemoryStream(scrambled));
        // Bytes are taken through ReadByte, the array overload, the span overload and CopyTo in
        // turn, in sizes that don't divide each other evenly. A stream may return less than it is
        // asked for, so the slices follow the count that Read returns.
        List<byte> read = [(byte)stream.ReadByte(), (byte)stream.ReadByte()];
        byte[] piece = new byte[33];
        read.AddRange(piece.AsSpan(0, stream.Read(piece, 0, 33)));
        read.AddRange(piece.AsSpan(0, stream.Read(piece.AsSpan(0, 5))));
        using MemoryStream rest = new();
        stream.CopyTo(rest, 61);
        Assert.True(plain.SequenceEqual(read.Concat(rest.ToArray())));
        Assert.False(plain.SequenceEqual(scrambled));
    }

    [Fact]
    public void All_that_is_loaded_ahead_exists()
    {
        using HeadlessHost host = new(folder.FullName);
        GameStart.Prepare(Settings.Load());
        AssetPackage package = AssetLoader.FindOrCreate("DefaultPackage");
        package.Open(Settings.Load().Content, new GameDecryption());
        // The status is read right after Load with no frame in between, so the assets have to be
        // there when the call returns.
        Assert.All(PackageBootManager.Lobby, path => Assert.Equal(AssetStatus.Succeeded, package.Load(path).Status));
    }

    [Theory]
    [InlineData("--chapter", "3", null), InlineData("--chaptre", "3", "chaptre")]
    [InlineData("--chapter", "three", "chapter"), InlineData("chapter", "3", "'chapter'"), InlineData("--data", "", "folder for the saves")]
    [InlineData("--seconds", "1e30", "seconds"), InlineData("--chapter", "-5", "chapter")]
    public void Arguments_set_what_the_files_have_set_before(string name, string value, string? complaint)
    {
        // Without a complaint the argument must set the chapter and leave the account at local.
        // Otherwise the message must contain the given word, in any case.
        if (complaint == null) Assert.Equal((3, "local"), (Settings.Load(name, value).Chapter, Settings.Load(name, value).Account));
        else Assert.Contains(complaint, Assert.Throws<InvalidDataException>(() => Settings.Load(name, value)).Message, StringComparison.OrdinalIgnoreCase);
    }

    [Theory]
    [InlineData("Chapter", "chapter"), InlineData("Chaptre", "Chaptre"), InlineData("Chaptre", "chaptre")]
    public void A_setting_that_stands_twice_in_a_file_is_named(string name, string again)
    {
        const string Local = "settings.local.json";
        string before = Environment.CurrentDirectory;
        // Load gets no path here and finds the file by its bare name in the current directory,
        // which is why the message starts with that name and not with a full path.
        Environment.CurrentDirectory = folder.FullName;
        File.WriteAllText(Local, $$"""{ "{{name}}": 1, "{{again}}": 2 }""");
        try { Assert.StartsWith(Local, Assert.Throws<InvalidDataException>(() => Settings.Load()).Message); }
        finally { Environment.CurrentDirectory = before; }
    }

    [Fact]
    public void A_mistake_in_the_settings_beside_the_program_is_named_with_the_file()
    {
        // Other processes read the real one at this moment.
        const string Place = "APP_CONTEXT_BASE_DIRECTORY";
        // AppContext.BaseDirectory takes its value from this entry if there is one. The old value
        // may be null, and setting null again brings the default back.
        object? before = AppContext.GetData(Place);
        string file = Path.Combine(folder.FullName, "settings.json");
        File.WriteAllText(file, """{ "Chaptre": 1 }""");
        AppContext.SetData(Place, folder.FullName);
        try { Assert.StartsWith(file, Assert.Throws<InvalidDataException>(() => Settings.Load()).Message); }
        finally { AppContext.SetData(Place, before); }
    }
}
