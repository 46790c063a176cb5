using System.Numerics;
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Label = Engine.UI.Text;

namespace Engine.Tests.Text;

/// <summary>One sentence in all languages, looks and several sizes; see the pictures that the test saves.</summary>
public sealed class SpecimenTests : IDisposable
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

    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.5f)]
    public void Every_language_has_all_its_letters(float scale)
    {
        int warnings = 0;
        Log.Written += (level, _) => warnings += level == LogLevel.Info ? 0 : 1;
        SceneObject page = new("page");
        page.Add<UIRect>().Size = new(1080, 1920);
        for (int i = 0; i < Sentences.Length; i++)
        {
            float top = 940 - i * 156;
            foreach ((TextLook look, float size, float down) in (ReadOnlySpan<(TextLook, float, float)>)[(TextLook.Default, 24, 0), (TextLook.Outline, 34, 34), (TextLook.Shadow, 46, 80)])
            {
                Label label = Add(page, new(0, top - down - size / 2), new(1040, size * 1.3f));
                label.Content = Sentences[i].Text;
                label.Font = Font.For(Sentences[i].Language);
                label.Look = look;
                label.Size = size;
                label.MinSize = 20;
                label.Wrap = false;
                label.Alignment = Alignment.Left;
            }
        }
        Draw(page, scale).Save($"languages-{scale}");
        Assert.Equal(0, warnings);
    }

    static Label Add(SceneObject page, Vector2 center, Vector2 size)
    {
        SceneObject thing = new("text", page);
        UIRect rect = thing.Add<UIRect>();
        rect.Size = size;
        rect.AnchoredPosition = center;
        return thing.Add<Label>();
    }

    static Picture Draw(SceneObject page, float scale)
    {
        DrawList list = new() { Pixels = new(Vector2.Zero, scale) };
        foreach (SceneObject child in page.Children) child.Get<Label>()!.Draw(list, 1);
        Color.TryParse("#372C78", out Color background);
        Picture picture = new((int)(1080 * scale), (int)(1920 * scale), background);
        picture.Draw(list, Vector2.Zero, scale);
        return picture;
    }
}
