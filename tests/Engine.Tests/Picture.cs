/*
 * Renders draw lists in plain code, so that tests can read single pixels or save the result. Draw
 * takes each command's vertices to pixel coordinates and hands them to Triangle by threes.
 * Triangle asks Covers which pixel centres lie inside, mixes the corner colours, multiplies by
 * what Sample reads from the texture and blends the result over the pixel. Pixels stay floats
 * multiplied by alpha until Save packs them, and later draws add to what is there.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>
/// Draws a list without graphics card or display, by the same rules: pixel centres, linear filtering, colours multiplied by
/// alpha. Materials are left aside.
/// </summary>
sealed class Picture
{
    /// <summary>
    /// Row by row from the top, so the pixel at x, y has the index y * Width + x.
    /// </summary>
    readonly Vector4[] pixels;

    public Picture(int width, int height, Color background)
    {
        Width = width;
        Height = height;
        pixels = new Vector4[width * height];
        Array.Fill(pixels, Unpack(background.Premultiplied));
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Red, green, blue and alpha from 0 to 1; the top row is 0.</summary>
    public Vector4 this[int x, int y] => pixels[y * Width + x];

    /// <summary>What a camera sees that looks at a place, with so many pixels to a unit.</summary>
    public void Draw(DrawList list, Vector2 center, float pixelsPerUnit)
    {
        // Brings the centre to the origin, scales with y turned over, and moves to the middle of
        // the picture. At 10 pixels to a unit in a 100 by 100 picture around the origin, (1, 2)
        // lands on (60, 30).
        Matrix3x2 toPixels = Matrix3x2.CreateTranslation(-center) * Matrix3x2.CreateScale(pixelsPerUnit, -pixelsPerUnit) * Matrix3x2.CreateTranslation(Width / 2f, Height / 2f);
        foreach (DrawCommand command in list.Commands)
        {
            // Turning y over swaps top and bottom, so the clip's W goes with the low corner and
            // its Y with the high one.
            Vector2 low = Vector2.Transform(new(command.Clip.X, command.Clip.W), toPixels), high = Vector2.Transform(new(command.Clip.Z, command.Clip.Y), toPixels);
            ReadOnlySpan<int> corners = list.Indices.Slice(command.FirstIndex, command.IndexCount);
            for (int i = 0; i < corners.Length; i += 3)
                Triangle(command.Texture, Placed(list.Vertices[corners[i]]), Placed(list.Vertices[corners[i + 1]]), Placed(list.Vertices[corners[i + 2]]), low, high);
        }

        Vertex Placed(Vertex vertex) => vertex with { Position = Vector2.Transform(vertex.Position, toPixels) };
    }

    /// <summary>Saves the picture as a PNG file beside the tests, to look at it.</summary>
    public void Save(string name)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        Directory.CreateDirectory(folder);
        using SKBitmap bitmap = new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Span<uint> bytes = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (int i = 0; i < pixels.Length; i++) bytes[i] = Pack(pixels[i]);
        using FileStream file = File.Create(Path.Combine(folder, name + ".png"));
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    void Triangle(Texture texture, Vertex a, Vertex b, Vertex c, Vector2 low, Vector2 high)
    {
        // Twice the triangle's area, with a sign for the turning direction. The three parts from
        // Covers add up to it, so dividing by it gives weights with a sum of 1; zero has to leave
        // first.
        float area = Cross(b.Position - a.Position, c.Position - a.Position);
        if (area == 0) return;
        // Mirrored triangles turn the other way; swapping two corners makes the sign tests in
        // Covers hold for them too.
        if (area < 0) (b, c, area) = (c, b, -area);
        Vector2 min = Vector2.Max(Vector2.Max(Vector2.Min(a.Position, Vector2.Min(b.Position, c.Position)), low), Vector2.Zero);
        Vector2 max = Vector2.Min(Vector2.Min(Vector2.Max(a.Position, Vector2.Max(b.Position, c.Position)), high), new(Width, Height));
        Vector4 colorA = Unpack(a.Color), colorB = Unpack(b.Color), colorC = Unpack(c.Color);
        byte[] texels = texture.Pixels;
        // Starts at the first row whose centre is not above min: 2.3 gives row 2 with its centre
        // at 2.5, and 2.6 gives row 3.
        for (int y = (int)MathF.Ceiling(min.Y - 0.5f); y + 0.5f < max.Y; y++)
        {
            for (int x = (int)MathF.Ceiling(min.X - 0.5f); x + 0.5f < max.X; x++)
            {
                Vector2 point = new(x + 0.5f, y + 0.5f);
                // Each corner's weight comes from the edge opposite to it.
                if (!Covers(b.Position, c.Position, point, out float partA) || !Covers(c.Position, a.Position, point, out float partB) || !Covers(a.Position, b.Position, point, out float partC)) continue;
                Vector4 color = (colorA * partA + colorB * partB + colorC * partC) / area;
                color *= Sample(texture, texels, (a.UV * partA + b.UV * partB + c.UV * partC) / area);
                ref Vector4 pixel = ref pixels[y * Width + x];
                // The colour already contains its alpha, so only the pixel below is scaled.
                pixel = Vector4.Min(color + pixel * (1 - color.W), Vector4.One);
            }
        }
    }

    /// <summary>A pixel centre right on the edge of two triangles belongs to only one of them.</summary>
    static bool Covers(Vector2 from, Vector2 to, Vector2 point, out float part)
    {
        Vector2 edge = to - from;
        part = Cross(edge, point - from);
        // Neighbours run along their shared edge in opposite directions, so a centre right on it
        // passes for one of them: an edge of (0, -1) takes it, (0, 1) does not.
        return part > 0 || part == 0 && (edge.Y < 0 || edge.Y == 0 && edge.X > 0);
    }

    static Vector4 Sample(Texture texture, byte[] texels, Vector2 uv)
    {
        // Texel centres lie at halves: in a texture 4 wide, 0.5 becomes 1.5, an even mix of texels
        // 1 and 2.
        float x = uv.X * texture.Width - 0.5f, y = uv.Y * texture.Height - 0.5f;
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        return Vector4.Lerp(
            Vector4.Lerp(Texel(left, top), Texel(left + 1, top), x - left),
            Vector4.Lerp(Texel(left, top + 1), Texel(left + 1, top + 1), x - left), y - top);

        // Beyond the rim the outermost texels are repeated.
        Vector4 Texel(int column, int row) =>
            Unpack(BitConverter.ToUInt32(texels, (Math.Clamp(row, 0, texture.Height - 1) * texture.Width + Math.Clamp(column, 0, texture.Width - 1)) * 4));
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>
    /// Red is in the lowest byte and alpha in the highest.
    /// </summary>
    static Vector4 Unpack(uint color) => new Vector4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255;

    /// <summary>
    /// The components already contain their alpha, so the colour is made without it and the alpha
    /// byte is put in separately, rounded.
    /// </summary>
    static uint Pack(Vector4 color) => new Color(color.X, color.Y, color.Z).Premultiplied & 0xFFFFFF | (uint)(color.W * 255 + 0.5f) << 24;
}
