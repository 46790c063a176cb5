/*
 * Times 5000 moving, turning sprites drawn in two ways on one small render target: through the
 * engine's draw list and renderer, and through SpriteBatch. Measure builds noise pages and
 * sprites, then times walking the scene into a list, walking plus rendering, and the SpriteBatch
 * loop. The loops share the sprites, Move and a running step, so the sprites keep moving from one
 * to the next. PictureOf decides what a sprite shows; PageOf and Source turn that into a page and
 * a rectangle for both ways.
 */
using System.Numerics;
using Engine;
using Engine.Desktop;
using Engine.Desktop.Drawing;
using Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using Texture = Engine.Drawing.Texture;
using XColor = Microsoft.Xna.Framework.Color;
using XRectangle = Microsoft.Xna.Framework.Rectangle;
using XVector2 = Microsoft.Xna.Framework.Vector2;

namespace Benchmarks;

/// <summary>Thousands of moving sprites, drawn by us and by MonoGame's own SpriteBatch. Neither waits for the pixels.</summary>
static class DrawBenchmark
{
    const int Sprites = 5000, Pictures = 50, Pages = 4, Side = 1024, Picture = 128;

    /// <summary>Without a graphics card each takes a fortieth of a second.</summary>
    const int Frames = 100;

    /// <summary>
    /// An iterator: nothing is measured until the first line is asked for, and the host, target,
    /// renderer and batch are disposed when the enumeration ends.
    /// </summary>
    public static IEnumerable<string> Measure()
    {
        using PictureHost host = new(Path.Combine(Path.GetTempPath(), "kestrune-benchmark"), "");
        GraphicsDevice device = host.GraphicsDevice;
        using RenderTarget2D target = new(device, 64, 64);
        Texture[] pages = [.. Enumerable.Range(0, Pages).Select(static i => Texture.Write(Side, Side, Noise(i)))
            .Select(static page => Texture.Read(() => new MemoryStream(page)))];
        new SceneObject("camera").Add<Camera>();
        SpriteRenderer[] ours = [.. Enumerable.Range(0, Sprites).Select(i => Make(pages, i))];

        DrawList list = new();
        using DrawListRenderer renderer = new(device, 8);
        double step = 0;
        (double walk, double listBytes) = Quick.Time(() =>
        {
            Move(ours, step += 0.01);
            Camera.DrawAll(list);
        });
        (double own, double ownBytes) = Quick.Time(() =>
        {
            Move(ours, step += 0.01);
            Camera.DrawAll(list);
            renderer.Draw(list, target.Bounds, target);
        }, Frames);

        using SpriteBatch batch = new(device);
        Texture2D[] copies = [.. pages.Select(page => TextureCopy.Of(page, device).Texture)];
        (double theirs, _) = Quick.Time(() =>
        {
            Move(ours, step += 0.01);
            device.SetRenderTarget(target);
            device.Clear(XColor.Black);
            // Deferred sends the sprites in the order of the calls, and not before End, so End has
            // to stay inside the timed call.
            batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
            for (int i = 0; i < ours.Length; i++)
            {
                SceneObject owner = ours[i].Owner;
                Vector2 place = owner.Position;
                // The middle of the 64-pixel target is the origin, a unit is 2 pixels, and y and
                // the angle are turned round because y grows downwards here. A picture of 128
                // texels times 2/64 comes out 4 pixels wide.
                batch.Draw(copies[PageOf(i)], new XVector2(32 + place.X * 2, 32 - place.Y * 2), Source(i), XColor.White,
                    -owner.Angle * MathF.PI / 180, new XVector2(Picture / 2), 2 / 64f, SpriteEffects.None, 0);
            }
            batch.End();
            device.SetRenderTarget(null);
        }, Frames);

        yield return Quick.Line("draw.5000_sprites_list_us", walk, "us");
        yield return Quick.Line("draw.5000_sprites_us", own, "us");
        yield return Quick.Line("draw.5000_sprites_calls", renderer.DrawCalls, "calls");
        // The greater of the two, so that an allocation in either loop shows.
        yield return Quick.Line("draw.5000_sprites_alloc", Math.Max(listBytes, ownBytes), "bytes");
        yield return Quick.Line("draw.spritebatch_us", theirs, "us");
        yield return Quick.Line("draw.spritebatch_ratio", own / theirs, "times");
    }

    /// <summary>The pictures lie on the pages one after the other; the sprites show them in no order.</summary>
    static int PictureOf(int sprite) => (int)((uint)sprite * 2654435761 >> 16) % Pictures;

    /// <summary>
    /// Spreads 50 pictures over 4 pages by integer division: 0 to 12 lie on page 0, 13 to 24 on
    /// page 1, 25 to 37 on page 2, the rest on page 3. Sprite 1 shows picture 40503 % 50 = 3, on
    /// page 0.
    /// </summary>
    static int PageOf(int sprite) => PictureOf(sprite) * Pages / Pictures;

    static SpriteRenderer Make(Texture[] pages, int i)
    {
        XRectangle source = Source(i);
        SpriteRenderer renderer = new SceneObject("sprite").Add<SpriteRenderer>();
        renderer.Sprite = new()
        {
            Texture = pages[PageOf(i)],
            UV = new Vector4(source.Left, source.Top, source.Right, source.Bottom) / Side,
            Size = new(Picture),
        };
        return renderer;
    }

    static XRectangle Source(int i)
    {
        // Eight pictures fit in a row of the page, so picture 13 starts at x = 5 * 128 = 640 and y
        // = 1 * 128 = 128.
        int picture = PictureOf(i);
        return new(picture % (Side / Picture) * Picture, picture / (Side / Picture) * Picture, Picture, Picture);
    }

    static void Move(SpriteRenderer[] sprites, double time)
    {
        // The index shifts the phase, so no two sprites move as one; places stay within 6 units
        // sideways and 12 up or down.
        for (int i = 0; i < sprites.Length; i++)
        {
            (double sin, double cos) = Math.SinCos(time + i);
            sprites[i].Owner.LocalPosition = new((float)sin * 6, (float)cos * 12);
            sprites[i].Owner.LocalAngle = (float)(time * 50 + i);
        }
    }

    static byte[] Noise(int seed)
    {
        byte[] pixels = new byte[Side * Side * 4];
        // A fixed seed gives the same page in every run.
        new Random(seed).NextBytes(pixels);
        return pixels;
    }
}
