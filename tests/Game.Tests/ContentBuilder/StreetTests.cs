/*
 * Reads prefabs and SVG drawings as plain XML and compares how bright their colours are. Both
 * tests search the folders below Prefabs/Map/Outside, insist that something was found so that an
 * empty search can't pass, and then hold each prefab to a limit. Brightness turns a colour
 * attribute into the number that these limits are set in.
 */
using System.Xml.Linq;

namespace Game.Tests.ContentBuilder;

public sealed class StreetTests
{
    static readonly string Bundles = Path.Combine(TablePackage.Assets, "Bundles");

    /// <summary>In a wide window they stand before the haze at the town's foot: in its colour, only their windows would be seen.</summary>
    [Fact]
    public void The_houses_next_door_are_darker_than_the_town_behind_them()
    {
        string[] streets = Directory.GetFiles(Path.Combine(Bundles, "Prefabs/Map/Outside"), "Street.prefab", SearchOption.AllDirectories);
        Assert.NotEmpty(streets);
        Assert.All(streets, static street =>
        {
            // The house is the first renderer of its prefab and the haze is the last one of
            // Roofs.prefab beside it, so moving elements within either file changes what is
            // compared.
            XElement house = XElement.Load(street).Descendants("SpriteRenderer").First();
            XElement wall = XElement.Load(Path.Combine(Bundles, $"{(string)house.Attribute("sprite")!}.svg")).Descendants().First(static part => part.Name.LocalName == "rect");
            XElement haze = XElement.Load(Path.Combine(Path.GetDirectoryName(street)!, "Roofs.prefab")).Descendants("SpriteRenderer").Last();
            // The renderer's colour tints the drawing, hence the product of the two. With a haze
            // of 0.5 it may reach 0.35.
            Assert.InRange(Brightness(wall.Attribute("fill")) * Brightness(house.Attribute("color")), 0, Brightness(haze.Attribute("color")) * 0.7f);
        });
    }

    /// <summary>A window narrower than the screen shows what lies deeper.</summary>
    [Fact]
    public void Below_its_last_stones_the_ground_stays_as_dark_as_they_are()
    {
        XElement stones = XElement.Load(Path.Combine(Bundles, "Texture/Map/Outside/ground.svg"));
        // SVG elements carry a namespace, so they are matched by local name. The last stop of the
        // gradient "g1" counts as the darkness of the stones.
        float dark = Brightness(stones.Descendants().Last(static part => part.Name.LocalName == "stop" && (string)part.Parent!.Attribute("id")! == "g1").Attribute("stop-color"));
        string[] grounds = Directory.GetFiles(Path.Combine(Bundles, "Prefabs/Map/Outside"), "Ground.prefab", SearchOption.AllDirectories);
        Assert.NotEmpty(grounds);
        Assert.All(grounds, ground => Assert.InRange(Brightness(XElement.Load(ground).Descendants("SpriteRenderer").Last().Attribute("color")), 0, dark * 1.3f));
    }

    /// <summary>
    /// The weights add up to 1, so a grey keeps its own value: 0.4 in all three channels gives 0.4.
    /// </summary>
    static float Brightness(XAttribute? color)
    {
        Assert.True(Color.TryParse((string)color!, out Color shade));
        return 0.299f * shade.R + 0.587f * shade.G + 0.114f * shade.B;
    }
}
