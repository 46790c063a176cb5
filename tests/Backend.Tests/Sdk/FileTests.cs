/*
 * Checks what the SDK keeps on disk: compressed and encrypted files, the keychain and stored
 * values. The tests work in the data folder of a fresh SdkWorld and take most services from the
 * registry that it fills. A second service object on the same folder plays the next run of the
 * program, so its answers come from the disk and not from memory.
 */
using Engine;
using Quelto.Plimsa.Common;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Files;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.Sdk;

public sealed class FileTests : IDisposable
{
    /// <summary>
    /// Letters of two, three and four bytes test the encoding, and the long run gives the
    /// compressors something to shorten.
    /// </summary>
    const string Secret = "Straße, 街, 😀 and a long tail of the same letters: aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa";

    readonly SdkWorld world = new();
    readonly ICompressedFileSystem files = QueltoPlimsaServices.Get<ICompressedFileSystem>();

    string Place => Path.Combine(world.Host.DataFolder, "record.dat");

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(CompressionAlgo.None)]
    [InlineData(CompressionAlgo.GZip)]
    [InlineData(CompressionAlgo.Deflate)]
    [InlineData(CompressionAlgo.Base64)]
    [InlineData(CompressionAlgo.Brotli)]
    public void A_text_comes_back_however_it_was_written(CompressionAlgo algorithm)
    {
        // Both rounds write to the same place, and reading is told neither the algorithm nor the
        // encryption, so the file itself must carry them.
        foreach (bool encrypt in new[] { false, true })
        {
            world.Await(files.WriteTextAsync(Place, Secret, algorithm, encrypt));
            Assert.Equal(Secret, world.Await(files.ReadTextAsync(Place)));
        }
        // The last round was the encrypted one, so the words may not be readable even with
        // CompressionAlgo.None.
        Assert.DoesNotContain("Straße", File.ReadAllText(Place));
    }

    [Fact]
    public void Damage_and_a_lost_key_are_told_apart_from_failures_of_the_disk()
    {
        world.Await(files.WriteTextAsync(Place, Secret, CompressionAlgo.GZip, true));
        byte[] whole = File.ReadAllBytes(Place);
        byte[] damaged = [.. whole];
        // One flipped bit in the last byte is enough for the checksum to fail.
        damaged[^1] ^= 1;
        File.WriteAllBytes(Place, damaged);
        Assert.Equal("File checksum verification failed. The file may be corrupted or tampered.", Problem());
        // A file cut to five bytes gives the same answer, not an error about its length.
        File.WriteAllBytes(Place, whole[..5]);
        Assert.StartsWith("File checksum", Problem());
        // The file is whole again, so the checksum passes and the lost key is what fails. This
        // step comes last because the file cannot be read without the key.
        File.WriteAllBytes(Place, whole);
        QueltoPlimsaServices.Get<IKeychainService>().DeleteKey("quelto.compressed_files.key");
        Assert.Equal("Failed to decrypt file. The encryption key may be missing or invalid.", Problem());
        // A missing file stays an IOException, which InvalidDataException is not, so callers can
        // tell the two apart.
        Assert.ThrowsAny<IOException>(() => world.Await(files.ReadTextAsync(Place + ".none")));

        string Problem() => Assert.Throws<InvalidDataException>(() => world.Await(files.ReadTextAsync(Place))).Message;
    }

    [Fact]
    public void The_keychain_outlives_the_program_and_is_for_this_user_alone()
    {
        QueltoPlimsaServices.Get<IKeychainService>().SetString("norvek.token", "t0ken");
        string file = Path.Combine(world.Host.DataFolder, "keychain.dat");
        // Other systems let just the owner read and write the file; Windows has no such mode to
        // ask for.
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        Assert.Equal("t0ken", new KeychainService(world.Host.DataFolder).GetString("norvek.token"));
        // A file that cannot be understood counts as an empty keychain and does not throw.
        File.WriteAllText(file, "not a keychain");
        Assert.False(new KeychainService(world.Host.DataFolder).HasKey("norvek.token"));
        Assert.DoesNotContain(world.Lines, line => line.Text.Contains("t0ken"));
    }

    /// <summary>A folder in its place stands for another program that holds the file.</summary>
    [Fact]
    public void What_the_keychain_gets_while_somebody_holds_its_file_is_there_as_soon_as_he_lets_it_go()
    {
        IKeychainService keychain = QueltoPlimsaServices.Get<IKeychainService>();
        string file = Path.Combine(world.Host.DataFolder, "keychain.dat");
        // Writing to this path fails as long as it is a folder. It has to be made before the first
        // SetString, which would create the file.
        Directory.CreateDirectory(file);
        keychain.SetString("norvek.token", "first");
        keychain.SetString("norvek.token", "second");
        Directory.Delete(file);
        // No further call is made to the keychain, so it has to try again by itself.
        world.WaitFor(() => File.Exists(file));
        Assert.Equal("second", new KeychainService(world.Host.DataFolder).GetString("norvek.token"));
        // Two values were set while the file was held, but the trouble is logged once.
        Assert.Single(world.Logged(LogLevel.Error));
    }

    [Fact]
    public void Old_preferences_are_taken_over_by_their_type()
    {
        string file = Path.Combine(world.Host.DataFolder, "values.json");
        PersistentData data = new(file);
        Preferences.SetInt("two", 2);
        Preferences.SetText("half", "0.5");
        // The type asked for decides: the number 2 is false as a bool, the text "0.5" becomes a
        // float, and a missing name or a long gives null.
        Assert.Equal([false, 2, 0.5f, null, null], new[]
        {
            data.Recover<bool>("two"), data.Recover<int>("two"), data.Recover<float>("half"), data.Recover<int>("none"), data.Recover<long>("two"),
        });
        Assert.True(data.TrySave());
        // Recovered values are now part of the new store, since fresh objects read them from the
        // saved file with a plain Get.
        Assert.Equal((2, 0.5f), (new PersistentData(file).Get<int>("two"), new PersistentData(file).Get<float>("half")));
    }
}
