using Engine.Text;
using Engine.UI;

namespace Game.Tests.Panel;

/// <summary>Measures single words, each once.</summary>
static class Ruler
{
    const float Full = 100;

    static readonly Dictionary<(Font, string), float> Widths = [];

    /// <summary>The width of a word in the letters of a text.</summary>
    public static float WidthOf(string word, Text like)
    {
        if (!Widths.TryGetValue((like.ShownFont, word), out float width)) Widths[(like.ShownFont, word)] = width = Measure(word, like.ShownFont);
        return width * like.ShownSize;
    }

    static float Measure(string word, Font font)
    {
        SceneObject strip = new("ruler");
        Text text = strip.Add<Text>();
        (text.Font, text.Size, text.Content) = (font, Full, word);
        float width = text.Measure().X * Engine.Drawing.Sprite.PixelsPerUnit / Full;
        strip.Destroy();
        return width;
    }
}
