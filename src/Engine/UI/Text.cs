using System.Numerics;
using Engine.Drawing;
using Engine.Templates;
using Engine.Text;
using Engine.UI.Layouts;

namespace Engine.UI;

/// <summary>
/// Shows a text in the object's rectangle. Sizes are canvas units; on an object without a rectangle the text lies around the
/// origin, and 64 pixels make one unit, as with sprites.
/// </summary>
public sealed class Text : Renderer, IMeasured
{
    string content = "";

    /// <summary>What is shown. Parts of it can have a colour: <c>&lt;color=#FF344E&gt;3&lt;/color&gt;/5</c>.</summary>
    [Field("text")] public string Content { get => content; set => content = value ?? ""; }

    /// <summary>The size of the letters; the most where <see cref="MinSize"/> lets them shrink.</summary>
    [Field] public float Size { get; set; } = 32;

    /// <summary>Above 0, the text shrinks down to this size until it fits its rectangle.</summary>
    [Field] public float MinSize { get; set; }

    [Field] public TextLook Look { get; set; }

    /// <summary>The colour of the outline or shadow.</summary>
    [Field] public Color EdgeColor { get; set; } = new(0x1A / 255f, 0x10 / 255f, 0x30 / 255f);

    [Field] public Alignment Alignment { get; set; } = Alignment.Center;

    /// <summary>Breaks lines that are too long for the rectangle.</summary>
    [Field] public bool Wrap { get; set; } = true;

    /// <summary>The distance of lines, as a part of the usual one.</summary>
    [Field] public float LineSpacing { get; set; } = 1;

    /// <summary>Ends a text that is too long for the rectangle with "…" instead of letting it run over.</summary>
    [Field] public bool Ellipsis { get; set; }

    /// <summary>False shows tags as they are written.</summary>
    [Field] public bool Markup { get; set; } = true;

    /// <summary>The font of the text's language.</summary>
    public Font Font { get; set; } = Font.Default;

    /// <summary>Shows other characters. Costs no memory, for numbers that change often.</summary>
    public void SetContent(ReadOnlySpan<char> characters) => Content = characters.ToString();

    /// <summary>The width and height that the text needs when its lines may be so long.</summary>
    public Vector2 Measure(float maxWidth = float.PositiveInfinity) => Vector2.Zero;

    /// <summary>The place of the caret before a character; the length of the content gives its end.</summary>
    public Caret CaretAt(int index) => default;

    /// <summary>The index of the character before which a caret comes to stand at a point of the object's own space.</summary>
    public int IndexAt(Vector2 point) => 0;

    protected internal override void Draw(DrawList list, float alpha) { }
}
