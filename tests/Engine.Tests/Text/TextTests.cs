/*
 * Tests the layout and drawing of UI texts: alignment, shrinking, wrapping, carets, whole pixels,
 * font pages and allocations. Add builds a label around the origin, and a test then asks it for
 * measures and carets or passes it to Draw, which fills the shared DrawList and returns the
 * covered area. Several tests go on to read the vertices that the last Draw left in that list.
 * Where a result depends on earlier frames, host.Frame moves on between draws.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Templates;
using Engine.Text;
using Engine.UI;
using Label = Engine.UI.Text;

namespace Engine.Tests.Text;

public sealed class TextTests : IDisposable
{
    const string Sentence = "The ship lands in two minutes, hold the door until then";

    /// <summary>
    /// Width and height of a font page in texels: UV coordinates times this give texel positions,
    /// and HasLetters also uses it as the row length.
    /// </summary>
    const float PageWidth = 2048;

    readonly HeadlessHost host = new();
    readonly DrawList list = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(Alignment.TopLeft, 0, 1)]
    [InlineData(Alignment.Top, 0.5f, 1)]
    [InlineData(Alignment.TopRight, 1, 1)]
    [InlineData(Alignment.Left, 0, 0.5f)]
    [InlineData(Alignment.Center, 0.5f, 0.5f)]
    [InlineData(Alignment.Right, 1, 0.5f)]
    [InlineData(Alignment.BottomLeft, 0, 0)]
    [InlineData(Alignment.Bottom, 0.5f, 0)]
    [InlineData(Alignment.BottomRight, 1, 0)]
    public void A_text_lies_where_it_is_aligned(Alignment alignment, float right, float up)
    {
        Label label = Add("The longer line\nx", 400, 200);
        label.Alignment = alignment;
        // The rectangle reaches from -200, -100 to 200, 100, so the room left over, times 0, 0.5
        // or 1, is what lies left of and below the text.
        Vector2 free = new Vector2(400, 200) - label.Measure();
        Assert.Equal(-200 + free.X * right, label.CaretAt(0).Position.X, 0.01f);
        // Index 17 is behind the x, so this caret stands on the last line and gives the bottom of
        // the whole text, while caret 0 gives the left edge of the longer line.
        Assert.Equal(-100 + free.Y * up, label.CaretAt(17).Position.Y, 0.01f);
    }

    /// <summary>
    /// The first text fits at 40, the second settles between its bounds at 29, and the third ends
    /// on its minimum. The last is a single word without a space and shrinks to 34.
    /// </summary>
    [Theory]
    [InlineData("Short", 400, 50, 20, 40)]
    [InlineData(Sentence, 400, 100, 20, 29)]
    [InlineData(Sentence, 100, 50, 20, 20)]
    [InlineData("Donaudampfschifffahrt", 400, 100, 10, 34)]
    public void Letters_shrink_until_the_text_fits(string text, float width, float height, float minSize, float expected)
    {
        Label label = Add(text, width, height);
        label.Size = 40;
        label.MinSize = minSize;
        Assert.Equal(expected, label.ShownSize);
    }

    [Fact]
    public void A_rectangle_of_the_measured_size_holds_the_text()
    {
        Label label = Add(Sentence, 5000, 1000);
        float oneLine = label.Measure().Y;
        foreach (float limit in (float[])[900, 500, 333.3f])
        {
            Vector2 size = label.Measure(limit);
            Assert.InRange(size.X, limit * 0.6f, limit);
            label.Owner.Rect!.Size = size;
            label.Alignment = Alignment.TopLeft;
            // Aligned to the top, the last caret is at the rectangle's bottom only if the text
            // wraps into as many lines as were measured; one more line would push it below.
            Assert.Equal(label.Owner.Rect.Min.Y, label.CaretAt(Sentence.Length).Position.Y, 0.1f);
            Assert.Equal(MathF.Ceiling(label.Measure(float.PositiveInfinity).X / limit), MathF.Round(size.Y / oneLine), 1f);
        }
    }

    [Fact]
    public void A_caret_finds_back_to_its_character()
    {
        Label label = Add("First line\n\nthen a longer one that wraps", 300, 400);
        for (int i = 0; i <= label.Content.Length; i++)
        {
            Engine.Text.Caret caret = label.CaretAt(i);
            // The caret's position is its lower end, so the point is moved up by half the height
            // into the line, and a little right to be clear of the boundary between two
            // characters.
            Assert.Equal(i, label.IndexAt(caret.Position + new Vector2(0.1f, caret.Height / 2)));
        }
        Assert.Equal(0, label.IndexAt(new(-1000, 1000)));
        Assert.Equal(label.Content.Length, label.IndexAt(new(1000, -1000)));
    }

    [Fact]
    public void What_is_too_long_ends_with_three_dots()
    {
        Label label = Add(Sentence, 300, 80);
        label.Ellipsis = true;
        Vector4 area = Draw(label);
        // Half of 300 is 150, with one unit to spare, and half of 80 is 40: the letters must reach
        // well to the right without leaving the rectangle.
        Assert.InRange(area.Z, 60, 151);
        Assert.InRange(area.Y, -40, 0);
    }

    [Fact]
    public void Templates_set_texts()
    {
        const string Caption = """<Object rect="center 0 0 300 80"><Text text="Play" size="74" look="Outline" edgeColor="#A8501A"/></Object>""";
        Template template = TemplateReader.ReadTemplate(Caption, "a.prefab", new NoTemplates());
        Label label = template.Instantiate().Get<Label>()!;
        Assert.Equal(("Play", 74, TextLook.Outline), (label.Content, label.Size, label.Look));
    }

    [Fact]
    public void A_character_that_no_font_has_becomes_a_box_and_is_told_once()
    {
        Assert.True(Draw(Add("\U000F1234\U000F1234", 100, 100)).Z > 10);
        Assert.Single(host.Lines, static line => line.Text.Contains("U+F1234"));
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.73f)]
    [InlineData(1.5f)]
    public void At_rest_every_letter_lies_on_whole_pixels_and_fills_as_many_as_it_has(float scale)
    {
        Label label = Add("Crisp", 301, 77);
        label.Owner.LocalPosition = new(10.3f, 20.7f);
        label.Owner.LocalScale = new(0.9f);
        list.Pixels = new(new(0.25f, 0.5f), scale);
        // The label keeps its place for several frames, since a text is put on whole pixels at
        // rest but not while it moves.
        for (int frame = 0; frame < 3; frame++)
        {
            host.Frame();
            Draw(label);
        }
        foreach (Vertex vertex in list.Vertices)
        {
            Vector2 pixel = (vertex.Position - list.Pixels.Corner) * scale, texel = vertex.UV * PageWidth;
            Assert.Equal(MathF.Round(pixel.X), pixel.X, 0.01f);
            Assert.Equal(MathF.Round(pixel.Y), pixel.Y, 0.01f);
            Assert.Equal(texel.X - pixel.X, MathF.Round(texel.X - pixel.X), 0.01f);
        }
        Vertex a = list.Vertices[0], c = list.Vertices[2];
        // Vertices 0 and 2 are opposite corners of the first letter; equal widths on screen and on
        // the page mean one texel for each pixel.
        Assert.Equal((c.Position.X - a.Position.X) * scale, (c.UV.X - a.UV.X) * PageWidth, 0.01f);
    }

    [Fact]
    public void A_moving_text_does_not_tremble()
    {
        Label label = Add("42", 100, 50);
        list.Pixels = new(Vector2.Zero, 1);
        Draw(label);
        host.Frame();
        Draw(label);
        float[] distances = new float[5];
        for (int i = 0; i < distances.Length; i++)
        {
            host.Frame();
            label.Owner.LocalPosition += new Vector2(0.3f, 0);
            // The left edge relative to the object must stay the same; rounding to pixels at
            // offsets of 0.3, 0.6 and 0.9 would make it jump.
            distances[i] = Draw(label).X - label.Owner.LocalPosition.X;
        }
        Assert.All(distances, distance => Assert.Equal(distances[0], distance, 0.001f));
    }

    [Fact]
    public void In_the_world_64_pixels_make_a_unit()
    {
        Label label = new SceneObject("number").Add<Label>();
        label.Content = "128";
        label.Size = 64;
        Vector4 area = Draw(label);
        Assert.InRange(area.Z - area.X, 1.5f, 2);
        Assert.InRange(area.W - area.Y, 0.7f, 0.9f);
        Assert.Equal(0, (area.X + area.Z) / 2, 0.1f);
        Assert.Equal(label.Measure().X, (label.CaretAt(3).Position - label.CaretAt(0).Position).X, 0.001f);
    }

    [Fact]
    public void When_the_pages_are_full_texts_take_their_letters_anew()
    {
        list.Pixels = new(Vector2.Zero, 1);
        // 400 different characters at a size of 250 need roughly 25 million texels, while a page
        // has 2048 x 2048, about 4.2 million, so they cannot all stay on one page.
        Label label = Add("Still here", 300, 80), large = Add(string.Concat(Enumerable.Range(0x4E00, 400).Select(static code => (char)code)), 5000, 5000);
        large.Size = 250;
        for (int frame = 0; frame < 3; frame++)
        {
            host.Frame();
            Draw(label);
            Assert.True(HasLetters());
            Draw(large);
            Assert.True(HasLetters());
        }

        bool HasLetters()
        {
            // Vertices 1 and 3 of the first letter hold its smallest and largest UV. The loop
            // seeks the highest alpha between them, the fourth byte of each texel; an emptied
            // place would not come above 200.
            Vector2 min = list.Vertices[1].UV, max = list.Vertices[3].UV;
            byte[] pixels = list.TexturesOf(list.Commands[0])[0].ReadPixels();
            int alpha = 0;
            for (int y = (int)(min.Y * PageWidth); y < max.Y * PageWidth; y++)
                for (int x = (int)(min.X * PageWidth); x < max.X * PageWidth; x++) alpha = Math.Max(alpha, pixels[(y * (int)PageWidth + x) * 4 + 3]);
            return alpha > 200;
        }
    }

    /// <summary>Chinese and Japanese write this character apart. One text has been copied from another, as all are that come from a template.</summary>
    [EastAsianFact]
    public void What_is_already_drawn_follows_the_default_font()
    {
        Font before = Font.Default;
        Label label = Add("骨", 100, 100), copy = Copier.Copy(label.Owner, null).Get<Label>()!, own = Add("骨", 100, 100);
        own.Font = Font.For("ja");
        Label[] labels = [label, copy, own];
        Font.Default = Font.For("ja");
        Vector2[] japanese = [.. labels.Select(PlaceOnPage)];
        Font.Default = Font.For("zh-CN");
        Vector2[] chinese = [.. labels.Select(PlaceOnPage)];
        // Font.Default is static and seen by other tests too, so it is put back before the
        // asserts, which may throw.
        Font.Default = before;
        Assert.Equal([japanese[0], japanese[0], japanese[0]], japanese);
        // The UV of the first corner tells which drawing of the character is used: the first two
        // labels follow the default, the third keeps its own font.
        Assert.Equal([chinese[0], chinese[0], japanese[0]], chinese);
        Assert.NotEqual(japanese[0], chinese[0]);

        Vector2 PlaceOnPage(Label one)
        {
            Draw(one);
            return list.Vertices[0].UV;
        }
    }

    [Fact]
    public void A_changing_number_takes_no_memory()
    {
        Label label = Add("", 300, 80);
        label.Look = TextLook.Outline;
        // The first round creates whatever is made only once, so that the second measures the
        // steady state.
        Count(1000);
        Assert.Equal(0, Garbage.Of(() => Count(1000)));

        void Count(int to)
        {
            Span<char> digits = stackalloc char[8];
            for (int i = 0; i < to; i++)
            {
                i.TryFormat(digits, out int length);
                // The digits stay on the stack and are passed as a span, because a string for each
                // number would count as garbage.
                label.SetContent(digits[..length]);
                list.Clear();
                label.Draw(list, 1);
            }
        }
    }

    /// <summary>Draws a text and gives what it covers: left, bottom, right, top.</summary>
    Vector4 Draw(Label label)
    {
        list.Clear();
        list.Begin(null, Matrix3x2.Identity, Area.Everything);
        label.Draw(list, 1);
        list.End();
        // From these start values a list without vertices gives a right edge of float.MinValue, so
        // a test that expects something drawn fails.
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Vertex vertex in list.Vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        return new(min, max.X, max.Y);
    }

    static Label Add(string text, float width, float height)
    {
        SceneObject thing = new("text");
        thing.Add<UIRect>().Size = new(width, height);
        Label label = thing.Add<Label>();
        label.Content = text;
        return label;
    }
}
