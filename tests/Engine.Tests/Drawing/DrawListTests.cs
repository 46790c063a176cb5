/*
 * Checks what a DrawList makes of drawing calls: how many draw commands come out, what its
 * vertices say about texture and material, and which part of a picture lands where. Each test
 * begins the list, draws, and reads Commands or Vertices only after End. The tables hold the cases
 * as small drawing functions beside the expected result, and the tests merely run them. Nothing is
 * sent to a graphics card.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class DrawListTests
{
    static readonly Texture[] Pages = [.. Enumerable.Range(0, 9).Select(_ => new Texture(1, 1, new byte[4]))];
    /// <summary>
    /// As the expected places show, the border is 20 pixels on the left, 30 on the right and 10
    /// above and below.
    /// </summary>
    static readonly Sprite Picture = new() { Texture = Pages[0], UV = new(0, 0, 1, 1), Size = new(100, 50), Border = new(20, 10, 30, 10) };

    static readonly Sprite Ribbon = new() { Texture = Pages[0], UV = new(0, 0, 1, 1), Size = new(100, 50), Border = new(20, 0, 20, 0) };

    readonly DrawList list = new();

    /// <summary>
    /// A command holds up to eight textures, so the ninth opens a second. A material opens none,
    /// since it travels in the vertices. A clip rectangle does, and so does taking it back: one
    /// before, one within, one after.
    /// </summary>
    public static TheoryData<string, Action<DrawList>, int> Runs => new()
    {
        { "eight textures, in any order", list => Draw(list, 0, 1, 2, 3, 4, 5, 6, 7, 0, 3), 1 },
        { "a ninth one", list => Draw(list, 0, 1, 2, 3, 4, 5, 6, 7, 8, 0), 2 },
        { "a material", list => { Draw(list, 0); list.Material = new Material(Shader.Gray); Draw(list, 0); }, 1 },
        { "a clip rectangle and what follows it",
            list => { Draw(list, 0); list.Clip = new(0, 0, 9, 9); Draw(list, 0, 1); list.Clip = Area.Everything; Draw(list, 0); }, 3 },
        { "nothing that can be seen", list => { list.Clip = new(20, 20, 30, 30); Draw(list, 0); }, 0 },
    };

    [Theory, MemberData(nameof(Runs))]
    public void Draw_calls_end_only_where_they_must(string what, Action<DrawList> draw, int calls)
    {
        Begin();
        draw(list);
        list.End();
        Assert.True(calls == list.Commands.Length, $"{what}: {list.Commands.Length} instead of {calls}");
        // The lowest byte of Look is the texture's place within its own command, so it must stay
        // below that command's count.
        foreach (DrawCommand command in list.Commands)
            for (int i = command.FirstQuad * 4; i < (command.FirstQuad + command.QuadCount) * 4; i++)
                Assert.True((list.Vertices[i].Look & 0xFF) < command.TextureCount);
    }

    [Fact]
    public void Corners_of_the_callers_own_carry_texture_and_material_too()
    {
        Begin();
        Draw(list, 0);
        list.Material = new Material(Shader.Dissolve);
        // Fill overwrites the corners that Quads hands out, yet after End their Look must hold
        // texture place 1 and, eight bits higher, the shader.
        list.Quads(Pages[1], 1).Fill(new(Vector2.One, Vector2.Zero, 7));
        list.Material = null;
        Draw(list, 0);
        list.End();
        // Four corners make a quad, so 0, 4 and 8 are the first corners of the three.
        Assert.Equal([0u, 1 | (uint)Shader.Dissolve << 8, 0u], [list.Vertices[0].Look, list.Vertices[4].Look, list.Vertices[8].Look]);
    }

    /// <summary>
    /// Each entry reads place:pixel. With 70 units of room, borders of 20 and 30 leave 20 for a
    /// middle of 50 pixels, so its central 20 show, 35 to 55; that is why places 20 and 40 appear
    /// twice. With 25 units the borders need 50, so they are halved to 10 and 15, and those above
    /// and below shrink to 5 with them. A tiled width of 150 shows the picture once in full and
    /// then its first 50 pixels.
    /// </summary>
    public static TheoryData<string, Action<DrawList>, string> Shapes => new()
    {
        { "borders keep their size", list => list.Slice(Picture, Matrix3x2.Identity, Vector2.Zero, new(200, 50), 1, 0),
            "x 0:0 20:20 170:70 200:100, y 0:50 10:40 40:10 50:0" },
        { "half as many units a pixel", list => list.Slice(Picture, Matrix3x2.Identity, Vector2.Zero, new(100, 25), 0.5f, 0),
            "x 0:0 10:20 85:70 100:100, y 0:50 5:40 20:10 25:0" },
        { "little room: the middle is cut, not squeezed", list => list.Slice(Picture, Matrix3x2.Identity, Vector2.Zero, new(70, 50), 1, 0),
            "x 0:0 20:20 20:35 40:55 40:70 70:100, y 0:50 10:40 40:10 50:0" },
        { "too little room: the borders shrink", list => list.Slice(Picture, Matrix3x2.Identity, Vector2.Zero, new(25, 50), 1, 0),
            "x 0:0 10:20 10:70 25:100, y 0:50 5:40 45:10 50:0" },
        { "no borders above and below: the whole height shows",
            list => list.Slice(Ribbon, Matrix3x2.Identity, Vector2.Zero, new(100, 20), 1, 0), "x 0:0 20:20 80:80 100:100, y 0:50 20:0" },
        { "tiles, the last ones cut", list => list.Tile(Picture, Matrix3x2.Identity, Vector2.Zero, new(150, 50), 1, 0),
            "x 0:0 100:0 100:100 150:50, y 0:50 50:0" },
        { "a part", list => list.Cut(Picture, Matrix3x2.Identity, Vector2.Zero, new(100, 50), new(0.25f, 0), new(1, 0.5f), 0),
            "x 25:25 100:100, y 0:50 25:25" },
        { "a quarter of a clock", list => list.Sweep(Picture, Matrix3x2.Identity, Vector2.Zero, new(100, 50), 0.25f, true, 0),
            "x 50:50 100:100, y 25:25 50:0" },
        { "a quarter of a clock, backwards", list => list.Sweep(Picture, Matrix3x2.Identity, Vector2.Zero, new(100, 50), 0.25f, false, 0),
            "x 0:0 50:50, y 25:25 50:0" },
    };

    /// <summary>Each place along a side with the picture's pixel there, counted from the upper left.</summary>
    [Theory, MemberData(nameof(Shapes))]
    public void Pictures_fill_rectangles(string way, Action<DrawList> draw, string expected)
    {
        Begin();
        draw(list);
        list.End();
        Vertex[] corners = list.Vertices.ToArray();
        // Corners shared by neighbouring pieces fall together through Distinct, while a place with
        // two different pixels stays as two entries and so shows a seam.
        string Side(Func<Vertex, (float Place, float Pixel)> of) =>
            string.Join(' ', corners.Select(of).Select(at => (MathF.Round(at.Place, 2), MathF.Round(at.Pixel, 2)))
                .Distinct().Order().Select(at => $"{at.Item1}:{at.Item2}"));
        // Scaling by the picture's 100 by 50 pixels turns UV back into pixels. Place counts
        // upwards and pixel downwards, so y begins with 0:50.
        string sides = $"x {Side(corner => (corner.Position.X, corner.UV.X * 100))}, y {Side(corner => (corner.Position.Y, corner.UV.Y * 50))}";
        Assert.True(expected == sides, $"{way}: expected {expected}, but was {sides}");
    }

    static void Draw(DrawList list, params int[] pages)
    {
        // The quad covers 0 to 10 both ways, which is why a clip rectangle from 20 to 30 leaves
        // nothing of it.
        foreach (int page in pages) list.Quad(Pages[page], Matrix3x2.Identity, Vector2.Zero, new(10, 10), new(0, 0, 1, 1), uint.MaxValue);
    }

    void Begin() => list.Begin(null, Matrix3x2.Identity, Area.Everything);
}
