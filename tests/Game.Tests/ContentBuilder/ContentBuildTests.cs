using System.Text;
using Boot;
using ContentBuilder;

namespace Game.Tests.ContentBuilder;

public sealed class ContentBuildTests : IDisposable
{
    const string Button = "<Object>\n  <MButton/>\n</Object>", Page = """<Object><Use template="Prefabs/UI/Button"><EnterKey/></Use></Object>""";

    readonly HeadlessHost host = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public ContentBuildTests() => GameStart.Prepare(Settings.Load());

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(true);
    }

    [Fact]
    public void Of_a_broken_template_the_build_tells_the_place_and_nothing_of_those_that_use_it() =>
        Assert.Equal("Assets/Bundles/Prefabs/UI/Button.prefab(3)", Assert.Single(Build(Button.Replace("<MButton/>", "<MButton>"))));

    [Fact]
    public void A_mark_that_an_editor_puts_before_a_template_is_no_mistake() => Assert.Empty(Build('\uFEFF' + Button));

    /// <summary>Builds a page with this button, and gives the places of all mistakes.</summary>
    string[] Build(string button)
    {
        string templates = Path.Combine(folder.FullName, "Assets/Bundles/Prefabs/UI");
        Directory.CreateDirectory(templates);
        Directory.CreateDirectory(Path.Combine(folder.FullName, "Assets/Resources"));
        File.WriteAllText(Path.Combine(templates, "Button.prefab"), button, new UTF8Encoding(false));
        File.WriteAllText(Path.Combine(templates, "Page.prefab"), Page);
        ContentBuild build = new(Path.Combine(folder.FullName, "Assets"), folder.FullName);
        build.Pack([]);
        build.Check();
        return [.. build.Problems.All.Select(static problem => $"{problem.File}({problem.Line})")];
    }
}
