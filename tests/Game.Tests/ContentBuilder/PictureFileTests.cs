using System.Globalization;
using ContentBuilder;
using ContentBuilder.Pictures;

namespace Game.Tests.ContentBuilder;

public sealed class PictureFileTests
{
    [Fact]
    public void A_picture_says_the_same_in_every_country()
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        string file = Path.GetTempFileName();
        try
        {
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
            File.WriteAllText(file, """<svg xmlns="http://www.w3.org/2000/svg" data-pivot="0.5 0.25"/>""");
            Assert.Equal(new Vector2(0.5f, 0.25f), PictureFile.Read("Assets/a.svg", file, new Problems())!.Pivot);
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
            File.Delete(file);
        }
    }

    [Fact]
    public void A_picture_that_cannot_be_drawn_is_named_and_costs_no_other_its_place()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        try
        {
            Problems problems = new();
            PictureFile[] pictures =
            [
                Picture("good", """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>"""),
                Picture("page", "<html/>"),
                Picture("vast", """<svg xmlns="http://www.w3.org/2000/svg" width="300000" height="300000"/>"""),
            ];
            Assert.Contains(new PicturePages("Test", new(folder.FullName), problems).Pack("UI", pictures), asset => asset.Path == "Assets/good.png");
            Assert.Equal(["Assets/page.svg", "Assets/vast.svg"], problems.All.Select(problem => problem.File).Order());
        }
        finally { folder.Delete(true); }

        static PictureFile Picture(string name, string svg) => new($"Assets/{name}.svg", svg, default, default);
    }
}
