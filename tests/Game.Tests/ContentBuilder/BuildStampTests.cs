/*
 * Writes one file of a small project twice, takes a BuildStamp after each, and compares which of
 * the three stamps differ. A stamp that differs means that this part of the build has to be done
 * again.
 */
using Boot;
using ContentBuilder;

namespace Game.Tests.ContentBuilder;

public sealed class BuildStampTests : IDisposable
{
    readonly string project = Directory.CreateTempSubdirectory("kestrune-").FullName;

    public void Dispose() => Directory.Delete(project, true);

    /// <summary>Whoever tunes a number or corrects a word builds all the time.</summary>
    [Theory]
    [InlineData("Assets/Bundles/Scenes/README.md", false, false, false)]
    [InlineData("Assets/Bundles/ExcelData/ExcelGlobalData.json", true, false, true)]
    [InlineData("Assets/Bundles/Prefabs/UI/Window.prefab", true, true, true)]
    [InlineData("src/Game/Panel/Window.cs", false, true, true)]
    [InlineData("src/Engine/Texture.cs", true, true, true)]
    public void A_build_does_again_only_what_a_changed_file_has_a_part_in(string file, bool packs, bool checksScreens, bool checks)
    {
        // The second call overwrites the file of the first, so each stamp must be taken before the
        // next write.
        BuildStamp before = Write(file, "old"), after = Write(file, "new");
        Assert.Equal((packs, checksScreens, checks), (before.Packages != after.Packages, before.Screens != after.Screens, before.All != after.All));
    }

    BuildStamp Write(string file, string text)
    {
        string path = Path.Combine(project, file);
        // Of is given this folder, so it has to exist even when the file under test lies in src.
        Directory.CreateDirectory(Path.Combine(project, "Assets"));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return BuildStamp.Of(Path.Combine(project, "Assets"), GameDecryption.KEY);
    }
}
