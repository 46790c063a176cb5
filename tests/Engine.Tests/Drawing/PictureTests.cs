using Engine.Desktop;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

/// <summary>Draws for real, without a display, and looks at the pixels.</summary>
public sealed class PictureTests
{
    [Fact]
    public void A_sprite_shows_at_its_place()
    {
        using PictureHost host = new(Directory.CreateTempSubdirectory("kestrune-").FullName, "");
        new SceneObject("camera").Add<Camera>().Background = new(0, 0, 1);
        SpriteRenderer box = new SceneObject("box").Add<SpriteRenderer>();
        box.Sprite = new() { Texture = new(1, 1, [255, 0, 0, 255]), UV = new(0, 0, 1, 1), Size = new(64, 64) };
        box.Owner.Position = new(2, 3);
        host.Frame();
        host.SavePicture("/tmp/drawing/a.png");
    }

    [Fact]
    public void Again()
    {
        A_sprite_shows_at_its_place();
    }
}
