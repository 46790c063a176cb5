using System.Text;
using Engine.Assets;
using Engine.Templates;

namespace Engine.Tests;

public sealed class PackageTests : IDisposable
{
    readonly HeadlessHost host = new();

    public PackageTests()
    {
        PackageWriter.Write(host.DataFolder, "Test", "1",
        [
            ("good", [Template("Assets/Good.prefab", "<Object name=\"Good\"/>")]),
            ("bad",
            [
                Template("Assets/NoPicture.prefab", "<Object>\n  <SpriteRenderer sprite=\"Texture/Nothing\"/>\n</Object>"),
                Template("Assets/Broken.prefab", "<Object>\n  <Object>\n</Object>"),
                new("Assets/Odd.png", AssetKinds.Sprite, [1, 2, 3]),
                Template("Assets/Hen.prefab", "<Object>\n  <Use template=\"Assets/Egg.prefab\"/>\n</Object>"),
                Template("Assets/Egg.prefab", "<Object>\n\n  <Use template=\"Assets/Hen.prefab\"/>\n</Object>"),
            ]),
        ]);
    }

    static AssetPackage Package => AssetLoader.FindOrCreate("Test");

    public void Dispose() => host.Dispose();

    [Fact]
    public void What_is_wrong_with_an_asset_is_told_once_and_the_game_goes_on()
    {
        Package.Open(host.DataFolder, new PlainBundleReader());
        Template template = Assert.IsType<Template>(Package.Load("Assets/NoPicture.prefab").Asset);
        Assert.NotNull(template.Instantiate().Get<Engine.Drawing.SpriteRenderer>());
        Assert.Contains("Assets/NoPicture.prefab(2)", Assert.Single(host.Errors));

        host.ForgetLines();
        Package.Load("Assets/Broken.prefab");
        Assert.Contains("Assets/Broken.prefab(", Assert.Single(host.Errors));

        host.ForgetLines();
        Assert.Equal(AssetStatus.Failed, Package.Load("Assets/Odd.png").Status);
        Assert.Contains("Assets/Odd.png", Assert.Single(host.Errors));
        Assert.Equal(AssetStatus.Failed, Package.Load("Assets/Unknown.png").Status);
        Assert.Equal(AssetStatus.Succeeded, Package.Load("Assets/Good.prefab").Status);
    }

    /// <summary>The game has asked for the version before, and the next one may need a newer game.</summary>
    [Fact]
    public void Content_that_was_published_after_its_version_was_asked_for_isnt_taken()
    {
        PackageWriter.Write(host.DataFolder, "Test", "2", []);
        string server = host.DataFolder;
        PackageUpdate update = new("Test", server, Path.Combine(server, "kept"), Open);
        Task taking = update.TakeManifestAsync("1", default);
        host.WaitFor(() => taking.IsCompleted);
        Assert.IsType<InvalidDataException>(taking.Exception?.InnerException);
        Assert.Null(update.Manifest);

        Task<Stream> Open(string file, CancellationToken stop) => Task.FromResult<Stream>(File.OpenRead(Path.Combine(server, file)));
    }

    [Fact]
    public void A_package_that_is_not_whole_does_not_open()
    {
        string bundle = Path.Combine(host.DataFolder, "Test.good.bundle");
        using (FileStream file = File.OpenWrite(bundle)) file.SetLength(5);
        Assert.Contains("Test.good.bundle", Assert.Throws<BrokenPackageException>(Open).Message);
        File.Delete(bundle);
        Assert.Contains("Test.good.bundle", Assert.Throws<BrokenPackageException>(Open).Message);
        File.WriteAllText(Path.Combine(host.DataFolder, Manifest.FileName("Test")), "{");
        Assert.Contains("manifest", Assert.Throws<BrokenPackageException>(Open).Message);
        Assert.False(Package.IsReady);

        void Open() => Package.Open(host.DataFolder, new PlainBundleReader());
    }

    [Fact]
    public void A_template_inside_itself_is_told_with_its_place()
    {
        Package.Open(host.DataFolder, new PlainBundleReader());
        Assert.Equal(AssetStatus.Succeeded, Package.Load("Assets/Hen.prefab").Status);
        Assert.Contains(host.Errors, error => error.Contains("Assets/Egg.prefab(3)"));
    }

    [Fact]
    public void A_load_that_is_given_up_while_it_runs_holds_nothing()
    {
        Package.Open(host.DataFolder, new PlainBundleReader());
        AssetHandle handle = Package.LoadAsync("Assets/Good.prefab");
        handle.Release();
        host.Frame();
        object given = handle.Asset!;
        Package.UnloadUnused();
        Assert.NotSame(given, Package.Load("Assets/Good.prefab").Asset);
    }

    static PackedAsset Template(string path, string text) => new(path, AssetKinds.Template, Encoding.UTF8.GetBytes(text));
}
