using System.Numerics;
using Engine.Text;

namespace Engine.UI;

// Links: <link=https://…>what one touches</link>.
public sealed partial class Text
{
    /// <summary>The address of the link at a point of the object's own space; null beside all links.</summary>
    public string? LinkAt(Vector2 point)
    {
        if (!markup || LetterAt(point) is not { } letter) return null;
        ReadOnlySpan<char> before = characters.AsSpan(0, letter);
        int start = before.LastIndexOf(Tag.Link);
        if (start < 0 || before[start..].Contains(Tag.LinkEnd, StringComparison.Ordinal)) return null;
        ReadOnlySpan<char> address = before[(start + Tag.Link.Length)..];
        return address[..address.IndexOf('>')].ToString();
    }

    /// <summary>The index of the character that is drawn at a point; null where there is none.</summary>
    int? LetterAt(Vector2 point)
    {
        LayOut();
        point /= Unit;
        for (int line = 0; line < lines.Count; line++)
        {
            Vector2 pen = PenAt(line);
            float bottom = pen.Y - (Font.LineHeight - Font.Ascent) * shownSize;
            if (point.Y < bottom || point.Y >= bottom + Font.LineHeight * shownSize) continue;
            for (int i = lines[line].First; i < lines[line].End; i++)
            {
                float next = pen.X + layout.Glyphs[i].Advance * shownSize;
                if (point.X >= pen.X && point.X < next) return layout.Glyphs[i].Index;
                pen.X = next;
            }
        }
        return null;
    }
}
