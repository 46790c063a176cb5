namespace Engine.Text;

/// <summary>
/// A tag inside a text: <c>&lt;color=#RRGGBB&gt;</c>, <c>&lt;link=https://…&gt;</c>, or the end of one. Whatever else stands in angle brackets is plain text.
/// </summary>
/// <param name="Length">The number of characters that the tag takes.</param>
/// <param name="Color">The colour that begins.</param>
/// <param name="EndsColor">The colour before it returns.</param>
readonly record struct Tag(int Length, Color? Color = null, bool EndsColor = false)
{
    public const string Link = "<link=", LinkEnd = "</link>";

    const string Opening = "<color=", Closing = "</color>";

    public static bool TryRead(ReadOnlySpan<char> text, out Tag tag)
    {
        int end = text.IndexOf('>');
        tag = new(end + 1, null, text.StartsWith(Closing));
        if (end < 0) return false;
        if (tag.EndsColor || text.StartsWith(LinkEnd) || text.StartsWith(Link)) return true;
        if (!text.StartsWith(Opening) || !Engine.Color.TryParse(text[Opening.Length..end], out Color color)) return false;
        tag = tag with { Color = color };
        return true;
    }
}
