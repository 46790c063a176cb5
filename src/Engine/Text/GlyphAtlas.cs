using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// The glyphs that texts have needed so far, each at the very size at which it was shown. When they fill too many pages all are
/// forgotten, and the texts on the screen ask for theirs anew.
/// </summary>
static class GlyphAtlas
{
    /// <summary>The distance that an edge reaches beyond the letter, as a part of its size.</summary>
    const float Edge = 0.1f;

    /// <summary>Letters up to this size stand on quarters of pixels, or their distances would look uneven; larger ones on whole pixels.</summary>
    const float Small = 40;

    /// <summary>The number of frames within which letters that fill the pages again must be those of one screen.</summary>
    const int Soon = 60;

    static readonly Dictionary<(Glyph, float, bool, float), GlyphImage> Images = [];
    static readonly List<GlyphPage> Pages = [];
    static int usualPages = 3;
    static int clearedAt = -Soon;
    static bool isFull;

    /// <summary>Rises when all images were forgotten.</summary>
    public static int Version { get; private set; }

    /// <param name="glyph">What is drawn.</param>
    /// <param name="size">The size of the letters in pixels of the screen.</param>
    /// <param name="edge">True for the shape with an edge around it, which lies below the letter itself.</param>
    /// <param name="x">Where the pen stands, in pixels. What the image can't show of it is rounded off: the rest is where it goes.</param>
    public static GlyphImage Find(Glyph glyph, float size, bool edge, ref float x)
    {
        float whole = MathF.Round(x), part = 0;
        if (size <= Small)
        {
            // The nearest quarter is the last one that an eighth more has passed.
            float passed = x + 0.125f;
            whole = MathF.Floor(passed);
            part = MathF.Floor((passed - whole) * 4) / 4;
        }
        x = whole;
        size = MathF.Round(size * 16) / 16;
        if (!Images.TryGetValue((glyph, size, edge, part), out GlyphImage image)) Images[(glyph, size, edge, part)] = image = Draw(glyph, size, edge, part);
        return image;
    }

    /// <summary>Only between frames: what a frame has drawn must stay on its page until it is shown.</summary>
    public static void BeginFrame()
    {
        if (!isFull) return;
        isFull = false;
        // A screen that needs all this at once must not be drawn anew in each frame.
        if (Time.Frame - clearedAt is >= 0 and < Soon) usualPages++;
        clearedAt = Time.Frame;
        Images.Clear();
        foreach (GlyphPage page in Pages) page.Clear();
        Version++;
    }

    static GlyphImage Draw(Glyph glyph, float size, bool edge, float shift)
    {
        using SKPath? path = glyph.Face.Path(glyph.Number, size);
        if (path == null || path.IsEmpty) return default;
        path.Offset(shift, 0);
        float reach = edge ? size * Edge : 0;
        for (int i = 0; ; i++)
        {
            if (i == Pages.Count) Pages.Add(new());
            if (!Pages[i].TryDraw(path, reach, out GlyphImage image)) continue;
            isFull |= i >= usualPages;
            return image;
        }
    }
}
