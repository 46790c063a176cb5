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
}
