using System.Globalization;

namespace Engine.UI.Controls;

/// <summary>A line of text that is being written: the text, the caret, and what is selected. Knows nothing of keys and pictures.</summary>
sealed class TextEdit
{
    int anchor;

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The selection lies between the caret and where it stood when selecting began.</summary>
    public int Start => Math.Min(anchor, Caret);
    public int End => Math.Max(anchor, Caret);
    public string Selected => Text[Start..End];

    /// <summary>The places beside the caret. What looks like one character is one step, however it is stored.</summary>
    public int Next => Caret == Text.Length ? Caret : Caret + StringInfo.GetNextTextElementLength(Text, Caret);

    public int Previous
    {
        get
        {
            int from = 0;
            for (int next = 0; next < Caret; next += StringInfo.GetNextTextElementLength(Text, next)) from = next;
            return from;
        }
    }

    public void Set(string? text)
    {
        Text = OneLine(text ?? "");
        Caret = anchor = Text.Length;
    }

    public void MoveTo(int index, bool select)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!select) anchor = Caret;
    }

    public void SelectAll()
    {
        anchor = 0;
        Caret = Text.Length;
    }

    /// <summary>Writes in place of the selection, as much as fits.</summary>
    public void Insert(string text, int limit)
    {
        text = OneLine(text);
        if (text.Length == 0) return;
        DeleteSelected();
        int room = limit > 0 ? limit - Text.Length : int.MaxValue, length = 0;
        while (length < text.Length && length + StringInfo.GetNextTextElementLength(text, length) is var next && next <= room) length = next;
        Text = Text.Insert(Caret, text[..length]);
        Caret = anchor = Caret + length;
    }

    /// <summary>Deletes the selection; without one, what lies between the caret and this place.</summary>
    public void Delete(int to)
    {
        if (Start == End) MoveTo(to, true);
        DeleteSelected();
    }

    void DeleteSelected()
    {
        int start = Start;
        Text = Text.Remove(start, End - start);
        Caret = anchor = start;
    }

    static string OneLine(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange('\0', '\x1F') && !text.Contains('\x7F')) return text;
        return string.Concat(text.Replace("\r\n", " ").Replace('\n', ' ').Replace('\t', ' ').Where(static one => !char.IsControl(one)));
    }
}
