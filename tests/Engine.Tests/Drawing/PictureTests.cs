using System.Numerics;
using Engine.Desktop;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

/// <summary>Draws for real, without a display, and looks at the pixels. One unit is 64 of them.</summary>
public sealed class PictureTests : IDisposable
{
    static readonly Vector4 Whole = new(0, 0, 1, 1);

    readonly string folder = Directory.CreateTempSubdirectory("kestrune-").FullName;
    readonly PictureHost host;

    public PictureTests()
    {
        host = new(folder, "");
        Layers.Define("Default", "Inner");
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Pixels_have_the_colours_that_were_asked_for()
    {
        Texture screen = new(128, 128);
        Camera inner = MakeCamera("#00FF00");
        (inner.Target, inner.Layers, inner.Size) = (screen, ["Inner"], 1);
        Camera outer = MakeCamera("#202020");
        outer.HiddenLayers = ["Inner"];
        Texture halves = Texture.Read(static () => new MemoryStream(Texture.Write(1, 2, [255, 0, 0, 255, 0, 0, 255, 255])));

        Show(new(-4, 10), halves);
        Show(new(-4, 8), halves).Material = Make(Shader.Gray, "_IsGrayScale", 1);
        Show(new(-4, 6), halves).Material = Make(Shader.Dissolve, "_Fade", 0);
        Show(new(-4, 4), halves).Material = Make(Shader.Dissolve, "_Fade", 1);
        Show(new(0, 10), halves).FlipY = true;
        Show(new(0, 8), halves).Color = new(1, 1, 1, 0.5f);
        SpriteRenderer light = Show(new(0, 6), halves);
        (light.Additive, light.Color) = (true, new(0.5f, 0.5f, 0.5f));
        Show(new(0, 4), screen);
        Show(new(0.25f, 0.5f), halves).Owner.Layer = Layers.Number("Inner");

        host.Frame();
        byte[] pixels = host.Draw();
        string[] seen = [.. Places.Select(place => ColorAt(pixels, place.At))];
        Assert.Equal(Places.Select(place => $"{place.What}: {place.Color}"), Places.Select((place, i) => $"{place.What}: {seen[i]}"));
        Assert.Equal("00FF00", Convert.ToHexString(screen.ReadPixels(), 4 * (127 * 128), 3));
    }

    [Fact]
    public void What_burns_away_isnt_gone_long_before_the_end()
    {
        MakeCamera("#000000");
        SpriteRenderer thing = Show(Vector2.Zero, Sprite.White.Texture!);
        (thing.Owner.LocalScale, thing.Material) = (new(8), Make(Shader.Dissolve, "_Fade", 0.15f));
        host.Frame();
        byte[] pixels = host.Draw();
        int left = Enumerable.Range(0, pixels.Length / 4).Count(i => pixels[4 * i] > 0);
        Assert.InRange(left / (8f * 64 * 8 * 64), 0.05f, 0.2f);
    }

    static readonly (string What, Vector2 At, string Color)[] Places =
    [
        ("background", new(7, 14), "202020"),
        ("upper half", new(-4, 10.4f), "FF0000"),
        ("lower half", new(-4, 9.6f), "0000FF"),
        ("grey", new(-4, 8.4f), "666699"),
        ("burnt away", new(-4, 6.4f), "202020"),
        ("not yet burning", new(-4, 4.4f), "FF0000"),
        ("upside down", new(0, 10.4f), "0000FF"),
        ("half clear", new(0, 8.4f), "901010"),
        ("light", new(0, 6.4f), "A02020"),
        ("another camera's background", new(-0.4f, 3.6f), "00FF00"),
        ("what another camera sees, the right way up", new(0.2f, 4.4f), "FF0000"),
    ];

    static Camera MakeCamera(string background)
    {
        Camera camera = new SceneObject("camera").Add<Camera>();
        Assert.True(Color.TryParse(background, out Color color));
        camera.Background = color;
        return camera;
    }

    static SpriteRenderer Show(Vector2 place, Texture texture)
    {
        SpriteRenderer renderer = new SceneObject("sprite").Add<SpriteRenderer>();
        renderer.Sprite = new() { Texture = texture, UV = Whole, Size = new(64, 64) };
        renderer.Owner.Position = place;
        return renderer;
    }

    static Material Make(Shader shader, string name, float value)
    {
        Material material = new(shader);
        material.SetFloat(name, value);
        return material;
    }

    static string ColorAt(byte[] pixels, Vector2 place)
    {
        int x = Screen.Width / 2 + (int)(place.X * 64), y = Screen.Height / 2 - (int)(place.Y * 64);
        return Convert.ToHexString(pixels, (y * Screen.Width + x) * 4, 3);
    }
}
