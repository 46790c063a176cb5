/*
 * Tests a whole UI page as its camera shows it: the canvas must take the right size for the view,
 * and a page at rest must neither allocate nor measure again. Both tests build a TestScreen from a
 * template; the second repeats Step, a frame followed by drawing, and compares counts before and
 * after.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.UI;

namespace Engine.Tests.UI;

public sealed class CanvasTests
{
    /// <summary>
    /// With match 0 the width is 1080 and the height follows, as in 1080 * 3840 / 2160 = 1920; with
    /// match 1 the height is 1920 and the width follows.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 0, 1080, 1920)]
    [InlineData(1080, 2400, 0, 1080, 2400)]
    [InlineData(1440, 1920, 1, 1440, 1920)]
    [InlineData(2160, 3840, 0, 1080, 1920)]
    public void The_canvas_fills_the_view_of_its_camera(int width, int height, float match, float expectedWidth, float expectedHeight)
    {
        Screen.Choose(width, height);
        using TestScreen screen = new("""<Object rect="stretch"><Object name="corner" rect="top-right -50 -50 100 100"/></Object>""");
        SceneObject canvas = screen.Root.Parent!;
        canvas.Get<CanvasScaler>()!.Match = match;
        Assert.Equal(new Vector2(expectedWidth, expectedHeight), screen.Root.Rect!.Size);
        // In each row the canvas is 30 world units high, however many units of its own it has.
        Assert.Equal(30 / expectedHeight, canvas.LocalScale.X);
        // At gives pixels, which are converted to canvas units here; for a width of 2160 the
        // factor is 1080 / 2160 = 0.5.
        Vector2 corner = screen.At("corner") * expectedWidth / width;
        Assert.Equal((expectedWidth - 50, expectedHeight - 50), (corner.X, corner.Y),
            (a, b) => Vector2.Distance(new(a.Item1, a.Item2), new(b.Item1, b.Item2)) < 0.01f);
    }

    [Fact]
    public void A_still_page_takes_no_memory_and_no_layout()
    {
        using TestScreen screen = new("""
            <Object rect="stretch">
              <Object rect="stretch"><Image/><VerticalLayout childWidth="Fill" childHeight="Preferred"/>
                <Object name="text" rect="center 0 0 10 10"><Paragraph length="3000"/><Button/></Object>
                <Object rect="center 0 0 10 10">
                  <HorizontalLayout childWidth="Preferred"/><ContentFitter width="true"/>
                  <Object rect="center 0 0 100 100"><Text text="Play"/><Image type="Tiled"/></Object>
                </Object>
              </Object>
              <Object rect="stretch"><Mask/><ScrollView/><Object rect="wide-top 0 3000"><Image/></Object></Object>
              <Object rect="center 0 0 300 300"><Mask/><GridView/><Object rect="center 0 0 80 80"><Image/></Object></Object>
              <Object rect="center 0 0 300 60">
                <Slider value="0.5" fill="#fill"/><Object rect="stretch"><Object key="fill" rect="stretch"><Image/></Object></Object>
              </Object>
            </Object>
            """);
        DrawList list = new();
        // A hundred steps settle the layout and fill the buffers before anything is counted.
        Rest();
        int measurings = screen.Get<Paragraph>("text").Measurings;
        // The tuple is evaluated from left to right: Rest runs first, then Measurings is read, so
        // a new layout in these frames would show as a higher number.
        Assert.Equal((0, measurings), (Garbage.Of(Rest), screen.Get<Paragraph>("text").Measurings));

        // A mouse that moves over the page takes none either.
        Input.Device.PointerMove(0, new(10, 10));
        Step();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                Input.Device.PointerMove(0, new(500 + i, 900 + i));
                Step();
            }
        }));

        void Rest()
        {
            for (int i = 0; i < 100; i++) Step();
        }

        void Step()
        {
            screen.Frame();
            Camera.DrawAll(list);
        }
    }
}
