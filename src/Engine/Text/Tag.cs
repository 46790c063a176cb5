namespace Engine.Text;

/// <summary>A tag inside a text: <c>&lt;color=#RRGGBB&gt;</c> or <c>&lt;/color&gt;</c>. Whatever else stands in angle brackets is plain text.</summary>
/// <param name="Color">The colour that begins; null where one ends.</param>
/// <param name="Length">The number of characters that the tag takes.</param>
readonly record struct Tag(Color? Color, int Length)
{
    const string Opening = "<color=", Closing = "</color>";

    public static bool TryRead(ReadOnlySpan<char> text, out Tag tag)
    {
        tag = new(null, Closing.Length);
        if (text.StartsWith(Closing)) return true;
        int end = text.IndexOf('>');
        if (end < 0 || !text.StartsWith(Opening) || !Engine.Color.TryParse(text[Opening.Length..end], out Color color)) return false;
        tag = new(color, end + 1);
        return true;
    }
}
