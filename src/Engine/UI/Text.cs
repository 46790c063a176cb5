using Engine.Drawing;
using Engine.Templates;
using Engine.Text;
using Engine.UI.Layouts;

namespace Engine.UI;

/// <summary>
/// Shows a text in the object's rectangle. Sizes are canvas units; on an object without a rectangle the text lies around the
/// origin, and 64 pixels make one unit, as with sprites.
/// </summary>
public sealed partial class Text : Renderer, IMeasured
{
    char[] characters = [];
    int length;
    string? content = "";

    float size = 32, minSize;
    bool wrap = true, ellipsis, markup = true;
    TextLook look;
    Alignment alignment = Alignment.Center;
    Font? font;

    /// <summary>What is shown. Parts of it can have a colour: <c>&lt;color=#FF344E&gt;3&lt;/color&gt;/5</c>.</summary>
    [Field("text")]
    public string Content
    {
        get => content ??= new(characters, 0, length);
        set
        {
            if (SetContent(value)) content = value;
        }
    }

    /// <summary>The size of the letters; the most where <see cref="MinSize"/> lets them shrink.</summary>
    [Field] public float Size { get => size; set => Set(ref size, value); }

    /// <summary>Above 0, the letters shrink down to this size until the text fits its rectangle.</summary>
    [Field] public float MinSize { get => minSize; set => Set(ref minSize, value); }

    [Field] public TextLook Look { get => look; set => Set(ref look, value); }

    /// <summary>The colour of the outline or shadow.</summary>
    [Field] public Color EdgeColor { get; set; } = new(0x1A / 255f, 0x10 / 255f, 0x30 / 255f);

    [Field] public Alignment Alignment { get => alignment; set => Set(ref alignment, value); }

    /// <summary>Breaks lines that are too long for the rectangle.</summary>
    [Field] public bool Wrap { get => wrap; set => Set(ref wrap, value); }

    /// <summary>Ends a text that is too long for the rectangle with "…" instead of letting it run over.</summary>
    [Field] public bool Ellipsis { get => ellipsis; set => Set(ref ellipsis, value); }

    /// <summary>False shows tags as they are written.</summary>
    [Field] public bool Markup { get => markup; set => Set(ref markup, value); }

    /// <summary>For a text in another language than the player's. Null is the default font, whichever that is at the moment.</summary>
    [Field] public Font? Font { get => font; set => Set(ref font, value); }

    public Font ShownFont => font ?? Font.Default;

    /// <summary>Shows other characters; false when they are the same. Takes no memory, for numbers that change often.</summary>
    public bool SetContent(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(characters.AsSpan(0, length))) return false;
        if (text.Length > characters.Length) characters = new char[Math.Max(text.Length, 16)];
        text.CopyTo(characters);
        length = text.Length;
        content = null;
        Change();
        return true;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change();
    }

    void Change()
    {
        readIn = null;
        if (IsAtWork) Owner.Rect?.ContentChanged();
    }
}
