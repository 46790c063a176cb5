using System.Globalization;
using System.Xml.Linq;
using ContentBuilder;
using ContentBuilder.Pictures;

namespace Game.Tests.ContentBuilder;

public sealed class IconTests
{
    /// <summary>Its portraits end at their frame.</summary>
    const string Portraits = "Survivor";

    /// <summary>So many pixels more are drawn on each side. A soft edge may reach into the first of them.</summary>
    const int Room = 12;

    /// <summary>The houses next door stand alone in a wide window.</summary>
    [Theory]
    [InlineData("Icon", "*.svg")]
    [InlineData("Map/Outside", "nextdoor_*.svg")]
    public void No_picture_is_cut_off_at_its_border(string pictures, string names)
    {
        string folder = Path.Combine(TablePackage.Assets, "Bundles/Texture", pictures);
        DirectoryInfo drawn = Directory.CreateTempSubdirectory("kestrune-");
        WorkCache cache = new(drawn.FullName);
        string[] cut = [.. Directory.EnumerateFiles(folder, names, SearchOption.AllDirectories)
            .Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}{Portraits}{Path.DirectorySeparatorChar}"))
            .AsParallel().Where(file => ReachesOut(file, cache)).Select(file => Path.GetRelativePath(folder, file)).Order()];
        drawn.Delete(true);
        Assert.Empty(cut);
    }

    /// <summary>Draws it with room around it: whatever is there is missing in the game.</summary>
    static bool ReachesOut(string file, WorkCache cache)
    {
        XElement root = XElement.Load(file);
        float width = Number(root.Attribute("width")!.Value), height = Number(root.Attribute("height")!.Value);
        float[] box = root.Attribute("viewBox") is { } view ? [.. view.Value.Split(' ').Select(Number)] : [0, 0, width, height];
        float room = Room * box[2] / width;
        root.SetAttributeValue("width", width + 2 * Room);
        root.SetAttributeValue("height", height + 2 * Room);
        root.SetAttributeValue("viewBox", FormattableString.Invariant($"{box[0] - room} {box[1] - room} {box[2] + 2 * room} {box[3] + 2 * room}"));
        Raster raster = Raster.Draw(new(file, root.ToString(), default, default), cache);
        for (int y = 0; y < raster.Height; y++)
        {
            for (int x = 0; x < raster.Width; x++)
            {
                bool isOutside = x < Room - 1 || x > raster.Width - Room || y < Room - 1 || y > raster.Height - Room;
                if (isOutside && raster.Pixels[(y * raster.Width + x) * 4 + 3] > 128) return true;
            }
        }
        return false;
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
