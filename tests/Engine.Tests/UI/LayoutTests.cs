/*
 * Tests how layouts, fitters and anchors place rectangles. Templates are built into a TestScreen,
 * and Places writes the rectangles below its root as text to compare with the expected one.
 * Paragraph takes the part of a text whose height is easy to work out by hand. After a change to
 * children in a layout, the tests call Layout.Now or screen.Frame before they read the places.
 */
using System.Numerics;
using Engine.UI;
using Engine.UI.Layouts;

namespace Engine.Tests.UI;

/// <summary>Needs so much room, the more lines the narrower it is, as a text does.</summary>
public sealed class Paragraph : Component, IMeasured
{
    public float Length;
    /// <summary>
    /// Goes up by one with each Measure, so an unchanged number shows that no layout has asked
    /// again.
    /// </summary>
    [Templates.NotInTemplate] public int Measurings;

    public Vector2 Measure(float maxWidth)
    {
        Measurings++;
        // A Length of 300 in a width of 200 needs two lines, 200 x 40. Without a limit the
        // division gives 0, so 1 is added to get a single line of 300 x 20.
        return new(MathF.Min(Length, maxWidth), 20 * MathF.Ceiling(Length / maxWidth + (float.IsInfinity(maxWidth) ? 1 : 0)));
    }
}

public sealed class LayoutTests
{
    /// <summary>
    /// Off is inactive and Places leaves it out by name, so it could show only through a gap
    /// between a and b.
    /// </summary>
    const string A = """<Object name="a" rect="center 0 0 50 20"/>""", B = """<Object name="b" rect="center 0 0 30 40"/>""",
        Off = """<Object name="off" rect="center 0 0 30 40" active="false"/>""";
    const string Text = """<Object name="text" rect="center 0 0 10 10"><Paragraph length="300"/></Object>""";

    /// <summary>
    /// The root is 200 x 100. A padding of 20 leaves 180 for the centred row of 50 + 10 + 30 = 90,
    /// which therefore begins at 20 + 45 = 65. The filled column shares the spare 40 equally: 20 +
    /// 20 and 40 + 20. Three grid columns need 3 * 60 + 2 * 10 = 200 and just fit. The inner row
    /// must have its width of 50 + 5 + 30 = 85 before it can be centred at 57.5.
    /// </summary>
    [Theory]
    [InlineData("a row from the left", $"""<HorizontalLayout spacing="10"/>{A}{Off}{B}""", "a 0 0 50 20, b 60 0 30 40")]
    [InlineData("a row in the middle, with padding",
        $"""<HorizontalLayout spacing="10" alignment="Center" padding="20 0 0 0"/>{A}{B}""", "a 65 40 50 20, b 125 30 30 40")]
    [InlineData("a column whose cells share the room", $"""<VerticalLayout childWidth="Fill" childHeight="Fill"/>{A}{B}""", "a 0 0 200 40, b 0 40 200 60")]
    [InlineData("a text is as high as its width makes it",
        $"""<VerticalLayout childWidth="Fill" childHeight="Preferred"/>{Text}{B}""", "text 0 0 200 40, b 0 40 200 40")]
    [InlineData("a text that shares a row gets the rest",
        $"""
        <HorizontalLayout childWidth="Fill" childHeight="Preferred"/>{Text}
        <Object name="icon" rect="center 0 0 50 50"><LayoutElement preferredWidth="100"/></Object>
        """, "text 0 0 150 40, icon 150 0 50 50")]
    [InlineData("what fits a text is no wider than it may be",
        $"""
        <VerticalLayout/>
        <Object name="text" rect="center 0 0 10 10"><Paragraph length="300"/><ContentFitter width="true" height="true" maxWidth="150"/></Object>
        """, "text 0 0 150 40")]
    [InlineData("who wants another size gets it",
        $"""
        <VerticalLayout childWidth="Preferred" childHeight="Preferred"/>
        <Object name="wide" rect="center 0 0 10 10"><LayoutElement preferredWidth="70" preferredHeight="30"/></Object>
        {A}
        """, "wide 0 0 70 30, a 0 30 50 20")]
    [InlineData("a grid takes as many columns as fit",
        $"""<GridLayout cellSize="60 30" spacing="10 5"/>{A}{B}<Object name="c" rect="stretch"/><Object name="d" rect="stretch"/>""",
        "a 0 0 60 30, b 70 0 60 30, c 140 0 60 30, d 0 35 60 30")]
    [InlineData("or as many as it is told", $"""<GridLayout cellSize="60 30" columns="1" alignment="BottomRight"/>{A}{B}""", "a 140 40 60 30, b 140 70 60 30")]
    [InlineData("who ignores the layout stays",
        $"""<HorizontalLayout/><Object name="free" rect="top-left 100 -50 10 10"><LayoutElement ignoreLayout="true"/></Object>{A}""",
        "free 95 45 10 10, a 0 0 50 20")]
    [InlineData("inner layouts come to their size before outer ones place them",
        $"""
        <VerticalLayout alignment="Top"/>
        <Object name="row" rect="center 0 0 1 1"><HorizontalLayout spacing="5"/><ContentFitter width="true" height="true"/>{A}{B}</Object>
        <Object name="c" rect="center 0 0 10 10"/>
        """,
        "row 57.5 0 85 40, c 95 40 10 10, a 57.5 0 50 20, b 112.5 0 30 40")]
    public void Children_are_placed(string rule, string content, string expected)
    {
        using TestScreen screen = new($"""<Object rect="center 0 0 200 100">{content}</Object>""");
        Assert.True(expected == Places(screen.Root), $"{rule}:\nexpected {expected}\nbut was  {Places(screen.Root)}");
    }

    [Fact]
    public void What_changes_is_laid_out_again_and_nothing_else_is()
    {
        using TestScreen screen = new($"""
            <Object rect="center 0 0 200 100"><VerticalLayout/>
              <Object name="row" rect="center 0 0 1 1"><HorizontalLayout/><ContentFitter width="true" height="true"/>{A}{B}</Object>
              <Object name="below" rect="center 0 0 10 10"/>
            </Object>
            """);
        // The row takes the new height of a, and below moves down from 40 to 60, without a frame
        // passing.
        screen["a"].Rect!.Height = 60;
        Layout.Now();
        Assert.Equal("row 0 0 80 60, below 0 60 10 10, a 0 0 50 60, b 50 0 30 40", Places(screen.Root));
        screen["a"].SetActive(false);
        screen["b"].SiblingIndex = 0;
        screen.Frame();
        // Switched off, a no longer counts for the row but keeps the place it had. Places lists b
        // first because it is now the first child.
        Assert.Equal("row 0 0 30 40, below 0 40 10 10, b 0 0 30 40, a 0 0 50 60", Places(screen.Root));
        screen["a"].SetActive(true);
        screen["b"].Destroy();
        Layout.Now();
        // The destroyed b is gone from the children at once, and the row shrinks to a alone.
        Assert.Equal("row 0 0 50 60, below 0 60 10 10, a 0 0 50 60", Places(screen.Root));
    }

    [Fact]
    public void What_fits_its_text_grows_with_it()
    {
        using TestScreen screen = new("""
            <Object rect="center 0 0 400 100"><Object name="text" rect="center 0 0 1 1"><Text text="Play"/><ContentFitter width="true"/></Object></Object>
            """);
        float before = screen["text"].Rect!.Width;
        screen.Get<Engine.UI.Text>("text").Content = "Play it again";
        screen.Frame();
        Assert.True(screen["text"].Rect!.Width > 2 * before);
    }

    [Fact]
    public void Rectangles_follow_their_anchors_in_whatever_order_they_are_set()
    {
        using TestScreen screen = new("""
            <Object rect="center 0 0 200 100">
              <Object name="a" rect="stretch 10 20 30 40"><Object name="b" rect="bottom-right -5 5 10 10" pivot="1 0"/></Object>
            </Object>
            """);
        // The four numbers of stretch are insets from left, top, right and bottom: 200 - 10 - 30 =
        // 160 wide and 100 - 20 - 40 = 40 high.
        Assert.Equal("a 10 20 160 40, b 155 45 10 10", Places(screen.Root));
        screen.Root.Rect!.Size = new(300, 200);
        Assert.Equal("a 10 20 260 140, b 255 145 10 10", Places(screen.Root));

        UIRect first = screen["b"].Rect!;
        first.Pivot = Vector2.Zero;
        first.AnchoredPosition = new(-20, 30);
        string place = Places(screen.Root);
        // The same values are set again with the pivot last: changing it must keep
        // AnchoredPosition and move the rectangle, or the places would differ.
        first.Pivot = Vector2.One;
        first.AnchoredPosition = new(-20, 30);
        first.Pivot = Vector2.Zero;
        Assert.Equal(place, Places(screen.Root));
    }

    /// <summary>All rectangles below an object: distance from its upper left corner, width, height.</summary>
    static string Places(SceneObject root)
    {
        List<SceneObject> all = [.. root.Children];
        // The list grows while it is walked, which a foreach would not allow; siblings thus come
        // before their children, level by level.
        for (int i = 0; i < all.Count; i++) all.AddRange(all[i].Children);
        return string.Join(", ", all.Where(one => one.Name != "off").Select(one =>
        {
            Vector4 area = one.Rect!.BoundsIn(root);
            // Y points up in the rectangles, but places count down from the root's upper edge,
            // hence the subtraction from Max.Y.
            float left = area.X - root.Rect!.Min.X, top = root.Rect.Max.Y - area.W;
            return FormattableString.Invariant($"{one.Name} {left:0.#} {top:0.#} {area.Z - area.X:0.#} {area.W - area.Y:0.#}");
        }));
    }
}
