using System.Numerics;
using Engine.Templates;

namespace Engine.Drawing;

/// <summary>
/// Shows a part of the world on the screen, or in a texture. It stands in the middle of what it shows. Cameras that aren't
/// stacked on another draw by their order number, then by age; a stacked one draws right after the camera below it.
/// </summary>
public sealed class Camera : Component
{
    static readonly List<Camera> AtWork = [];

    /// <summary>Half the height of what it shows, in units.</summary>
    [Field] public float Size { get; set; } = 15;

    /// <summary>The layers that it shows; all when empty.</summary>
    [Field] public string[] Layers { get; set; } = [];

    /// <summary>Layers that it leaves out all the same.</summary>
    [Field] public string[] HiddenLayers { get; set; } = [];

    [Field] public int Order { get; set; }

    /// <summary>Fills what it sees before anything else shows.</summary>
    [Field] public Color Background { get; set; } = Color.Clear;

    /// <summary>The camera that shows the game itself; see <see cref="Main"/>.</summary>
    [Field] public bool IsMain { get; set; }

    /// <summary>Moves the picture, for shaking: all places stay where they are for whoever asks.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>The texture that it draws into; null for the screen.</summary>
    public Texture? Target { get; set; }

    /// <summary>Cameras that draw over this one, lowest first.</summary>
    public List<Camera> Stack { get; } = [];

    /// <summary>The first camera at work that is marked as the main one.</summary>
    public static Camera? Main => AtWork.Find(static camera => camera.IsMain);

    /// <summary>Width by height of what it shows.</summary>
    public float Aspect => Target == null ? Screen.Size.X / Screen.Size.Y : Target.Width / (float)Target.Height;

    /// <summary>What can be seen, as left, bottom, right, top in the world.</summary>
    public Vector4 View => Area.Around(-HalfSize, HalfSize, ToWorld);

    /// <summary>All that it draws: a window can be larger than the screen.</summary>
    public Vector4 Drawn => Target == null ? Area.Around(-HalfSize * Screen.Window / Screen.Size, HalfSize * Screen.Window / Screen.Size, ToWorld) : View;

    Vector2 HalfSize => new(Size * Aspect, Size);
    Vector2 Pixels => Target == null ? Screen.Size : new(Target.Width, Target.Height);
    Matrix3x2 ToWorld => Matrix3x2.CreateRotation(Owner.Angle * MathF.PI / 180) * Matrix3x2.CreateTranslation(Owner.Position);

    /// <summary>From the world to the view, which runs from -1 to 1.</summary>
    Matrix3x2 ToView => Matrix3x2.CreateTranslation(-Owner.Position) * Matrix3x2.CreateRotation(-Owner.Angle * MathF.PI / 180) * Matrix3x2.CreateScale(Vector2.One / HalfSize);

    /// <summary>A place in the view, from 0 to 1, from the lower left.</summary>
    public Vector2 WorldToViewport(Vector2 place) => (Vector2.Transform(place, ToView) + Vector2.One) / 2;
    public Vector2 ViewportToWorld(Vector2 place) => Vector2.Transform((place * 2 - Vector2.One) * HalfSize, ToWorld);

    /// <summary>Whether a place is to be seen, also beside the screen.</summary>
    public bool Sees(Vector2 place) => Area.Holds(Drawn, place);

    /// <summary>Logical pixels from the lower left.</summary>
    public Vector2 WorldToScreen(Vector2 place) => WorldToViewport(place) * Pixels;
    public Vector2 ScreenToWorld(Vector2 pixel) => ViewportToWorld(pixel / Pixels);

    protected override void OnEnabled() => AtWork.Add(this);
    protected override void OnDisabled() => AtWork.Remove(this);

    /// <summary>Fills the list with what all cameras show now; those that draw into textures come first.</summary>
    public static void DrawAll(DrawList list)
    {
        list.Clear();
        ReadOnlySpan<DrawnItem> items = DrawOrder.Walk();
        SortByOrder();
        foreach (Camera camera in AtWork)
            if (camera.Target != null) camera.Draw(list, items);
        foreach (Camera camera in AtWork)
        {
            if (camera.Target != null || camera.IsStacked) continue;
            camera.Draw(list, items);
            foreach (Camera above in camera.Stack)
                if (above.IsAtWork && above.Target == null) above.Draw(list, items);
        }
    }

    bool IsStacked
    {
        get
        {
            foreach (Camera other in AtWork)
                if (other != this && other.Stack.Contains(this)) return true;
            return false;
        }
    }

    /// <summary>Adds what it sees of these things, in a pass of its own.</summary>
    internal void Draw(DrawList list, ReadOnlySpan<DrawnItem> items)
    {
        int mask = (Layers.Length == 0 ? -1 : Engine.Layers.Mask(Layers)) & ~Engine.Layers.Mask(HiddenLayers);
        Vector4 shift = new(Shift, Shift.X, Shift.Y), view = View + shift;
        list.Pixels = new(new(view.X, view.Y), Pixels.Y / Size / 2 * (Target == null ? Screen.PixelScale : 1));
        list.Begin(Target, Matrix3x2.CreateTranslation(-Shift) * ToView, view, Drawn + shift);
        if (Background.A > 0) list.Flood(Background.Premultiplied);
        foreach (ref readonly DrawnItem item in items)
        {
            if ((mask >> item.Layer & 1) == 0 || item.Alpha <= 0) continue;
            list.Clip = item.Clip;
            list.Material = item.Renderer.Material;
            try { item.Renderer.Draw(list, item.Alpha); }
            catch (Exception exception) { Log.Exception(exception, item.Renderer); }
        }
        list.End();
    }

    /// <summary>Insertion sort: stable, and nearly always nothing has changed.</summary>
    static void SortByOrder()
    {
        for (int i = 1; i < AtWork.Count; i++)
        {
            Camera camera = AtWork[i];
            int to = i;
            for (; to > 0 && AtWork[to - 1].Order > camera.Order; to--) AtWork[to] = AtWork[to - 1];
            AtWork[to] = camera;
        }
    }
}
