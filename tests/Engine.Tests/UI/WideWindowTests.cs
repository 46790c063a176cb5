/*
 * Checks what a tall screen shows, and which touches it takes, in a window wider than itself. The
 * drawing tests build a template, let the camera fill the shared draw list, turn a place measured
 * in screen widths into world coordinates and ask Shows whether a quad lies there. The list has to
 * be filled before Shows is asked, since an empty one shows nothing. Touches go through the hit
 * test instead, and the fitting of the screen is compared as plain numbers.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.UI;

/// <summary>A tall screen in a window that is three times as wide.</summary>
public sealed class WideWindowTests
{
    /// <summary>Two thirds of a screen's width to the right of its edge.</summary>
    const float Beside = 1.17f;

    /// <summary>
    /// Width over height: three times 1080 / 1920, so the window reaches 1.5 screen widths to
    /// either side of the middle and Beside still lies within it.
    /// </summary>
    const float Wide = 3240 / 1920f;

    readonly DrawList list = new();

    /// <summary>
    /// An offset of 1260 on a screen 1080 wide is 1.167 widths, so the small images lie right where
    /// the test looks, and only a Bleed lets them be seen there. An image that stretches over the
    /// whole screen needs none, but one that leaves 400 free at a side is not widened.
    /// </summary>
    [Theory]
    [InlineData("""<Object rect="center 1260 0 200 200"><Image/></Object>""", false)]
    [InlineData("""<Object rect="center 1260 0 200 200"><Bleed/><Image/></Object>""", true)]
    [InlineData("""<Object rect="wide-center 0 200"><Bleed to="Sides"/><Image/></Object>""", true)]
    [InlineData("""<Object rect="stretch"><Bleed to="Top"/><Object rect="right -40 0 80 80"><Image/></Object></Object>""", false)]
    [InlineData("""<Object rect="stretch"><Image color="#00000080"/></Object>""", true)]
    [InlineData("""<Object rect="stretch"><Bleed to="All"/><Image type="Sliced"/></Object>""", true)]
    [InlineData("""<Object rect="stretch"><Image color="#000000"/></Object>""", true)]
    [InlineData("""<Object rect="stretch 0 0 0 400"><Image color="#00000080"/></Object>""", false)]
    public void Beside_the_screen_shows_what_goes_on_there_and_what_covers_all_of_it(string template, bool isSeen)
    {
        using TestScreen screen = new(template);
        screen.Host.WindowShape = Wide;
        screen.Frame();
        Camera.DrawAll(list);
        Assert.Equal(isSeen, Shows(ScreenToWorld(screen, Beside)));
    }

    /// <summary>
    /// The first area is 3000 wide and so reaches 1500 from the middle, past the touch at about
    /// 1264, yet it takes nothing because it doesn't cover the screen's height.
    /// </summary>
    [Theory]
    [InlineData("""<Object rect="center 0 0 3000 200"><HitArea/></Object>""", false)]
    [InlineData("""<Object rect="stretch"><HitArea/></Object>""", true)]
    [InlineData("""<Object rect="stretch"><Mask/><Object rect="stretch"><HitArea/></Object></Object>""", true)]
    [InlineData("""<Object rect="stretch 0 0 0 400"><HitArea/></Object>""", false)]
    public void What_covers_the_screen_takes_the_touches_beside_it(string template, bool isTouched)
    {
        using TestScreen screen = new(template);
        screen.Host.WindowShape = Wide;
        screen.Frame();
        foreach (float across in new[] { -Beside, Beside })
            Assert.Equal(isTouched, Engine.UI.Events.HitTest.Find(new((0.5f + across) * Screen.Width, Screen.Height / 2)) != null);
    }

    [Theory]
    [InlineData(540, 960, 0, 0, 540, 960)]
    [InlineData(1600, 900, 547, 0, 506, 900)]
    [InlineData(300, 900, 0, 183, 300, 533)]
    public void The_screen_is_as_large_as_fits_in_the_middle_of_its_window(int width, int height, int left, int top, int across, int along)
    {
        using HeadlessHost host = new();
        // The shape is 9 to 16 and fractions are dropped: 900 high gives 506.25, so 506 across,
        // and (1600 - 506) / 2 = 547 to the left.
        Assert.Equal((left, top, across, along), Screen.Fit(width, height));
    }

    /// <summary>
    /// The screen has whole pixels, so it is a little narrower than its shape, or not quite in the middle. A bright line stayed at the window's edge.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1800, 1000)]
    [InlineData(3840, 2160)]
    public void What_darkens_the_window_leaves_none_of_its_pixels_out(int width, int height)
    {
        const float Quarter = 0.25f;
        using TestScreen screen = new("""<Object rect="stretch"><Image color="#00000080"/></Object>""");
        (int left, _, int across, _) = Screen.Fit(width, height);
        Camera.DrawAll(list);
        // The middles of the outermost half pixels, turned into widths from the screen's middle:
        // for 1280 by 720 the screen is 405 across and begins at 437, so 0.25 becomes -1.578,
        // beyond the even 1.5.
        foreach (float pixel in new[] { Quarter, width - Quarter })
            Assert.True(Shows(ScreenToWorld(screen, (pixel - left) / across - 0.5f)));
    }

    /// <param name="screen">Whose camera looks.</param>
    /// <param name="across">From the middle of the screen, in its widths.</param>
    static Vector2 ScreenToWorld(TestScreen screen, float across) =>
        screen.Root.Parent!.Get<Engine.UI.Canvas>()!.Camera!.ViewportToWorld(new(0.5f + across, 0.5f));

    /// <summary>
    /// A quad counts only where its command's clip holds the place too, because what is clipped
    /// away is not seen. Colour and transparency are not looked at.
    /// </summary>
    bool Shows(Vector2 place)
    {
        foreach (DrawCommand command in list.Commands)
        {
            if (!Holds(command.Clip, place)) continue;
            // Each quad has four vertices, and those at 0 and 2 are opposite corners, the first
            // with the smaller X and Y.
            for (int quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
                if (Holds(new(list.Vertices[quad * 4].Position, list.Vertices[quad * 4 + 2].Position.X, list.Vertices[quad * 4 + 2].Position.Y), place))
                    return true;
        }
        return false;
    }

    /// <summary>
    /// X and Y are the smallest corner, Z and W the largest. The edges belong to the area.
    /// </summary>
    static bool Holds(Vector4 area, Vector2 place) => place.X >= area.X && place.Y >= area.Y && place.X <= area.Z && place.Y <= area.W;
}
