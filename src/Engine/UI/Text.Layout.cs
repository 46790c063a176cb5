using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.UI;

public sealed partial class Text
{
    static readonly List<TextLine> Measured = [];

    readonly TextLayout layout = new();
    readonly List<TextLine> lines = [];

    /// <summary>The font in which the letters were last read; null once they have changed.</summary>
    Font? readIn;
    float shownSize;
    Vector2 room;
    Vector2 corner;

    /// <summary>The size that the letters have found between <see cref="MinSize"/> and <see cref="Size"/>.</summary>
    public float ShownSize
    {
        get
        {
            LayOut();
            return shownSize;
        }
    }

    /// <summary>The length of a text unit in the object's space: of a canvas unit, or of a pixel where the object has no rectangle.</summary>
    float Unit => Owner.Rect == null ? 1 / Sprite.PixelsPerUnit : 1;

    /// <summary>The width and height that the text takes when no line may be longer than so many units.</summary>
    public Vector2 Measure(float maxWidth = float.PositiveInfinity)
    {
        LayOut();
        layout.Break(maxWidth / (size * Unit), Measured);
        return new Vector2(Widest(Measured), HeightOf(Measured.Count)) * size * Unit;
    }

    /// <summary>Left, bottom, right, top of what the lines cover in the world.</summary>
    public Vector4 WorldBounds
    {
        get
        {
            LayOut();
            Vector2 size = new Vector2(Widest(lines), HeightOf(lines.Count)) * shownSize, start = StartOf(size);
            return Area.Around(start * Unit, (start + size) * Unit, Owner.ToWorld);
        }
    }

    /// <summary>The place of the caret before a character; the length of the content gives the end.</summary>
    public Caret CaretAt(int index)
    {
        LayOut();
        int line = lines.Count - 1;
        while (line > 0 && layout.Glyphs[lines[line].First - 1].Index >= index) line--;
        Vector2 pen = PenAt(line);
        for (int i = lines[line].First; i < lines[line].End && layout.Glyphs[i].Index < index; i++) pen.X += layout.Glyphs[i].Advance * shownSize;
        pen.Y -= (Font.LineHeight - Font.Ascent) * shownSize;
        return new(pen * Unit, Font.LineHeight * shownSize * Unit);
    }

    /// <summary>The index of the character before which a caret comes to stand at a point of the object's own space.</summary>
    public int IndexAt(Vector2 point)
    {
        LayOut();
        point /= Unit;
        int line = 0;
        while (line < lines.Count - 1 && PenAt(line).Y - (Font.LineHeight - Font.Ascent) * shownSize > point.Y) line++;
        float x = PenAt(line).X;
        for (int i = lines[line].First; i < lines[line].End; i++)
        {
            float advance = layout.Glyphs[i].Advance * shownSize;
            if (x + advance / 2 > point.X || layout.Glyphs[i].Glyph.Character == '\n') return layout.Glyphs[i].Index;
            x += advance;
        }
        return line < lines.Count - 1 ? layout.Glyphs[lines[line].End - 1].Index : length;
    }

    /// <summary>Breaks the text into lines, unless neither it nor its rectangle has changed.</summary>
    void LayOut()
    {
        UIRect? rect = Owner.Rect;
        Vector2 newRoom = rect?.Size ?? new(float.PositiveInfinity), newCorner = rect?.Min ?? default;
        if (readIn == ShownFont && newRoom == room && newCorner == corner) return;
        if (readIn != ShownFont) layout.Read(characters.AsSpan(0, length), ShownFont, markup);
        readIn = ShownFont;
        isPlaced = false;
        room = newRoom;
        corner = newCorner;
        shownSize = size;
        while (!Fits(shownSize) && minSize > 0 && shownSize > minSize) shownSize = MathF.Max(shownSize - 1, minSize);
        if (ellipsis && rect != null) CutOff();
    }

    /// <summary>Breaks the lines for a size of the letters; true when they all stay inside the rectangle.</summary>
    bool Fits(float tried)
    {
        const float rounding = 0.01f;
        // Of the first line only the letters must fit, not the room that lies between lines.
        bool isWhole = layout.Break(wrap ? room.X / tried : float.PositiveInfinity, lines);
        return isWhole && Widest(lines) * tried <= room.X + rounding && (1 + (lines.Count - 1) * Font.LineHeight) * tried <= room.Y + rounding;
    }

    void CutOff()
    {
        float limit = room.X / shownSize;
        int most = Math.Max(1, 1 + (int)((room.Y / shownSize - 1) / Font.LineHeight + 0.001f));
        bool isTooHigh = lines.Count > most;
        if (isTooHigh) lines.RemoveRange(most, lines.Count - most);
        for (int i = 0; i < lines.Count; i++)
            if (lines[i].Width > limit + 0.001f || isTooHigh && i == lines.Count - 1) lines[i] = layout.Shorten(lines[i], limit, ShownFont);
    }

    /// <summary>Where a line's first letter stands on its baseline, in text units from the object's origin.</summary>
    Vector2 PenAt(int line)
    {
        Vector2 size = new Vector2(lines[line].Width, HeightOf(lines.Count)) * shownSize;
        return StartOf(size) + new Vector2(0, size.Y - (Font.Ascent + line * Font.LineHeight) * shownSize);
    }

    /// <summary>The lower left corner of lines that are so large together.</summary>
    Vector2 StartOf(Vector2 size)
    {
        float right = (int)alignment % 3 / 2f, down = (int)alignment / 3 / 2f;
        return corner + (Owner.Rect == null ? -size : room - size) * new Vector2(right, 1 - down);
    }

    static float HeightOf(int lineCount) => lineCount * Font.LineHeight;

    static float Widest(List<TextLine> lines)
    {
        float width = 0;
        foreach (TextLine line in lines) width = MathF.Max(width, line.Width);
        return width;
    }
}
