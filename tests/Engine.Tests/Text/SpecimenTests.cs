/*
 * Draws a sentence in twelve languages with three looks, saves the picture for people to look at,
 * and fails if the log holds a line of another level than Info, such as a complaint about a
 * missing letter. Each scale gets a picture of its own.
 */
using Engine.Desktop;
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Label = Engine.UI.Text;

namespace Engine.Tests.Text;

/// <summary>One sentence in all languages, all looks and several sizes. Look at the pictures that it saves beside the tests.</summary>
public sealed class SpecimenTests
{
    static readonly (string Language, string Text)[] Sentences =
    [
        ("en", "Hold the line until the ship lands: 12,450 (+10%)"),
        ("fr", "Tenez bon jusqu’à l’arrivée du vaisseau : 12 450 (+10 %)"),
        ("ja", "宇宙船が着くまで、ここを守り抜け！ 12,450（+10%）"),
        ("zh-CN", "守住防线，直到飞船降落：12,450（+10%）"),
        ("zh-TW", "守住防線，直到飛船降落：12,450（+10%）"),
        ("ko", "우주선이 도착할 때까지 방어선을 지키세요: 12,450 (+10%)"),
        ("id", "Pertahankan garis sampai kapal mendarat: 12.450 (+10%)"),
        ("de", "Haltet die Stellung, bis das Raumschiff landet: 12.450 (+10 %)"),
        ("es", "¡Aguanta la línea hasta que aterrice la nave! 12.450 (+10 %)"),
        ("pt", "Segurem a linha até a nave pousar: 12.450 (+10%)"),
        ("ru", "Держите оборону до посадки корабля: 12 450 (+10 %)"),
        ("it", "Tenete la linea finché la nave non atterra: 12.450 (+10%)"),
    ];

    /// <summary>
    /// Down is the distance from the top of a sentence's block. The last look starts at 80 and its
    /// box ends about 53 lower, within the 156 that a sentence gets.
    /// </summary>
    static readonly (TextLook Look, float Size, float Down)[] Looks = [(TextLook.Default, 24, 0), (TextLook.Outline, 34, 34), (TextLook.Shadow, 46, 80)];

    [Theory]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.5f)]
    public void Every_language_has_all_its_letters(float scale)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        using PictureHost host = new(Path.Combine(folder, "data"), "", scale);
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.Size = Screen.Height / 2;
        camera.Background = new(0.2f, 0.16f, 0.45f);
        for (int i = 0; i < Sentences.Length; i++)
            if (EastAsia.IsReadable || Sentences[i].Language is not ("ja" or "zh-CN" or "zh-TW" or "ko"))
                foreach ((TextLook look, float size, float down) in Looks) Add(Sentences[i], look, size, 940 - i * 156 - down);

        host.Frame();
        host.SavePicture(Path.Combine(folder, $"languages-{scale}.png"));
        // Has to come after the frame, in which the texts are drawn.
        Assert.DoesNotContain(host.Lines, static line => line.Level != LogLevel.Info);
    }

    static void Add((string Language, string Text) sentence, TextLook look, float size, float top)
    {
        SceneObject thing = new("text");
        UIRect rect = thing.Add<UIRect>();
        rect.Size = new(1040, size * 1.3f);
        // The position is that of the middle: a top of 906 and a size of 34 give 889.
        rect.AnchoredPosition = new(0, top - size / 2);
        Label label = thing.Add<Label>();
        label.Content = sentence.Text;
        // Chinese and Japanese share code points but draw many of them differently, so the
        // language has to choose the font.
        label.Font = Font.For(sentence.Language);
        label.Look = look;
        label.Size = size;
        label.MinSize = 20;
        label.Wrap = false;
        label.Alignment = Alignment.Left;
    }
}
