/*
 * Builds a scene with a camera and a canvas, puts a template on it and plays the hand of a player.
 * A touch is handed to the input device and then a frame is run, in which the engine acts on it;
 * Tap puts two touches into one frame, Drag spreads them over many. Objects are found by name, and
 * a missing one throws, so a test fails where the mistake is.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Templates;
using Engine.UI;

namespace Engine.Tests.UI;

/// <summary>A canvas of 1080 x 1920 with a template on it, and a hand that touches it.</summary>
public sealed class TestScreen : IDisposable
{
    readonly HeadlessHost host;
    readonly SceneObject canvas;
    readonly NoTemplates assets;

    public TestScreen(string template, HeadlessHost? host = null, NoTemplates? assets = null)
    {
        this.host = host ?? new();
        this.assets = assets ?? new();
        // Makes the components of the tests known, so it must come before the first template is
        // read.
        TemplateClasses.Add(typeof(TestScreen).Assembly);
        SceneObject root = new("ui") { LocalPosition = new(-100, 0) };
        Camera camera = new SceneObject("camera", root).Add<Camera>();
        canvas = new("canvas", root);
        // Switched off until the rect, the camera and the scaler are in place, so that the canvas
        // comes to life complete.
        canvas.SetActive(false);
        canvas.Add<UIRect>();
        canvas.Add<Canvas>().Camera = camera;
        canvas.Add<CanvasScaler>();
        canvas.SetActive(true);
        Root = Add(template);
        Frame();
    }

    public HeadlessHost Host => host;

    /// <summary>The object of the template.</summary>
    public SceneObject Root { get; }

    /// <summary>
    /// Also finds objects that are switched off, which is how a test switches them on again. Names
    /// should be unique among all added templates.
    /// </summary>
    public SceneObject this[string name] => canvas.FindBelow(name) ?? throw new ArgumentException($"there is no '{name}'");

    public T Get<T>(string name) where T : class => this[name].Get<T>() ?? throw new ArgumentException($"'{name}' has no {typeof(T).Name}");

    public SceneObject Add(string template)
    {
        Template read = TemplateReader.ReadTemplate(template, "test.prefab", assets);
        // A mistake in a template fails here, before the test acts on half a screen.
        Assert.Empty(assets.Problems);
        return read.Instantiate(canvas);
    }

    public void Frame(int count = 1)
    {
        for (; count > 0; count--) host.Frame();
    }

    /// <summary>Where an object's middle lies on the screen.</summary>
    public Vector2 At(string name)
    {
        // The middle of the rect, not its origin, which follows the pivot. Ask again after an
        // object has moved.
        UIRect rect = this[name].Rect!;
        return canvas.Get<Canvas>()!.Camera!.WorldToScreen(rect.Owner.FromLocal((rect.Min + rect.Max) / 2));
    }

    public void Down(string name, int finger = 0) => Down(At(name), finger);

    public void Down(Vector2 pixel, int finger = 0)
    {
        Device.PointerDown(finger, pixel);
        Frame();
    }

    public void Move(Vector2 pixel, int finger = 0)
    {
        Device.PointerMove(finger, pixel);
        Frame();
    }

    public void Up(Vector2 pixel, int finger = 0)
    {
        Device.PointerUp(finger, pixel);
        Frame();
    }

    /// <summary>Down and up within one frame, as a quick finger does it.</summary>
    public void Tap(string name, int finger = 0) => Tap(At(name), finger);

    public void Tap(Vector2 pixel, int finger = 0)
    {
        Device.PointerDown(finger, pixel);
        Device.PointerUp(finger, pixel);
        Frame();
    }

    /// <summary>Drags in equal steps, a frame each.</summary>
    public void Drag(Vector2 from, Vector2 way, int steps = 10)
    {
        Down(from);
        // The last step reaches the place where the finger goes up: 10 steps of 200 move 20 each.
        for (int i = 1; i <= steps; i++) Move(from + way * i / steps);
        Up(from + way);
    }

    /// <summary>
    /// Ends the host even if the caller passed it in.
    /// </summary>
    public void Dispose() => host.Dispose();
}
