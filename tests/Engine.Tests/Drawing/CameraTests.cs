/*
 * Checks where cameras look, in which order they draw, and that drawing a settled scene allocates
 * nothing. Make gives each camera a size that depends on the number of roots in the scene, and
 * Passes uses this size to find out from the draw list which camera made which pass. So the
 * cameras of one test must be made before any root is removed, or two could get the same size.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class CameraTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly DrawList list = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The camera stands at (10, 20) with size 15, half the height it sees: y = 35 is the upper
    /// edge, and 15 * 0.5625 to the left is the side. Turned by 90 degrees, its upper edge lies
    /// towards smaller x.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 20, 0.5f, 0.5f)]
    [InlineData(0, 10, 35, 0.5f, 1)]
    [InlineData(0, 10 - 15 * 0.5625f, 5, 0, 0)]
    [InlineData(90, 10 - 15, 20, 0.5f, 1)]
    public void World_view_and_screen_lead_to_each_other(float angle, float x, float y, float viewX, float viewY)
    {
        Camera camera = Make("camera");
        camera.Owner.Position = new(10, 20);
        camera.Owner.LocalAngle = angle;
        Near(new(viewX, viewY), camera.WorldToViewport(new(x, y)));
        Near(new(x, y), camera.ViewportToWorld(new(viewX, viewY)));
        Near(new(viewX * 1080, viewY * 1920), camera.WorldToScreen(new(x, y)));
        Near(new(x, y), camera.ScreenToWorld(new(viewX * 1080, viewY * 1920)));
    }

    [Fact]
    public void Textures_come_first_then_cameras_in_order_each_with_its_stack()
    {
        Camera ui = Make("ui"), late = Make("late"), early = Make("early"), preview = Make("preview");
        (late.Order, preview.Target) = (2, new Texture(64, 32));
        early.Stack.Add(ui);
        early.IsMain = true;
        Camera.DrawAll(list);
        // The preview was made last but has a target texture. The ui camera comes right after
        // early, whose stack holds it, and before late with order 2.
        Assert.Equal("preview early ui late", Passes());
        Assert.Equal((2, early), (preview.Aspect, Camera.Main));

        early.Owner.Destroy();
        host.Frame();
        Camera.DrawAll(list);
        // With early gone, ui is in no stack any more and makes a pass of its own.
        Assert.Equal("preview ui late", Passes());
        Assert.Null(Camera.Main);
    }

    [Fact]
    public void A_steady_picture_costs_no_memory()
    {
        Make("camera");
        for (int i = 0; i < 500; i++)
        {
            SceneObject thing = new("thing");
            thing.Add<SpriteRenderer>().Sprite = Sprite.White;
            if (i % 10 == 0) thing.Add<SortingGroup>().Order = i % 7;
            if (i % 50 == 0) thing.Add<ParticleSystem>().Rate = 50;
            if (i % 50 == 1) thing.Add<TrailRenderer>();
        }
        // The first round lets buffers grow to the size they need; only the second one is
        // measured.
        Draw();
        Assert.Equal(0, Garbage.Of(Draw));

        void Draw()
        {
            for (int i = 0; i < 100; i++)
            {
                host.Frame();
                Camera.DrawAll(list);
            }
        }
    }

    /// <summary>Each camera has a size of its own, by which its pass is known.</summary>
    string Passes() => string.Join(' ', list.Passes.ToArray()
        .Select(pass => Scenes.Active.Roots.First(root => MathF.Abs(1 / root.Get<Camera>()!.Size - pass.ToView.M22) < 0.0001f).Name));

    static Camera Make(string name)
    {
        Camera camera = new SceneObject(name).Add<Camera>();
        // The new object is already counted, so the first camera gets 15, the next 16 and so on.
        camera.Size = 15 + Scenes.Active.Roots.Count - 1;
        return camera;
    }

    static void Near(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"expected {expected}, but was {actual}");
}
