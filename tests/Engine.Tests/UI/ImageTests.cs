/*
 * Tests which part of a picture an image draws, and where. The image is drawn into a DrawList,
 * Around reduces each group of four vertices to the bounds of its positions and UVs, and these are
 * compared as text.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.UI;

namespace Engine.Tests.UI;

public sealed class ImageTests
{
    /// <summary>
    /// A picture of 100 x 100 in a rectangle of 150 x 100: which part of it lies where, as left, bottom, right, top and left, top, right, bottom.
    /// </summary>
    [Theory]
    [InlineData("keeps its shape", """preserveAspect="true" """, "25 0 125 100 shows 0 0 1 1")]
    [InlineData("fills up from the left without being squeezed", """type="Filled" fillAmount="0.4" """, "0 0 60 100 shows 0 0 0.4 1")]
    [InlineData("fills up as a clock runs backwards", """type="Filled" fillAmount="0.25" fillDirection="CounterClockwise" """,
        "0 50 75 100 shows 0 0 0.5 0.5, 0 50 75 100 shows 0 0 0.5 0.5")]
    public void A_picture(string rule, string fields, string expected)
    {
        using TestScreen screen = new($"""<Object rect="stretch"><Object name="picture" rect="center 0 0 150 100"><Image {fields}/></Object></Object>""");
        Image image = screen.Get<Image>("picture");
        // The shape is taken from Size, so a texture of one pixel is enough. Kept square in a
        // width of 150, the picture lies from 25 to 125.
        image.Sprite = new() { Texture = new(1, 1), UV = new(0, 0, 1, 1), Size = new(100, 100) };
        DrawList list = new();
        list.Begin(null, Matrix3x2.Identity, Area.Everything);
        image.Draw(list, 1);
        list.End();
        // Four vertices make one piece, placed relative to the rectangle's lower left corner. A
        // quarter of the clock comes as two pieces, so its bounds appear twice.
        string shown = string.Join(", ", list.Vertices.ToArray().Chunk(4).Select(corners =>
            $"{Around(corners.Select(corner => image.Owner.ToLocal(corner.Position) - image.Rect.Min))} shows "
                + Around(corners.Select(static corner => corner.UV))));
        Assert.True(expected == shown, $"{rule}:\nexpected {expected}\nbut was  {shown}");
    }

    /// <summary>
    /// The order of the corners is lost in the bounds and does not matter. There must be at least
    /// one point, as Aggregate without a seed throws on none.
    /// </summary>
    static string Around(IEnumerable<Vector2> points)
    {
        (Vector2 min, Vector2 max) = (points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max));
        return FormattableString.Invariant($"{min.X:0.##} {min.Y:0.##} {max.X:0.##} {max.Y:0.##}");
    }
}
