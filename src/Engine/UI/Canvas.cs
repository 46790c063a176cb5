using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>
/// The ground of a user interface. The outermost canvas fills its camera's view and scales its object so that its units fit
/// there; one further down can be drawn in an order of its own.
/// </summary>
public sealed class Canvas : Component, IDrawScope
{
    static readonly Vector2 Middle = new(0.5f, 0.5f);

    internal static List<Canvas> AtWork { get; } = [];

    /// <summary>What shows the canvas. Only the outermost one has it.</summary>
    [Field] public Camera? Camera { get; set; }

    /// <summary>Orders a canvas inside another by its own number among all canvases, not by its place in the tree.</summary>
    [Field] public bool OverrideSorting { get; set; }

    /// <summary>Higher numbers are drawn later, and touched first.</summary>
    [Field] public int SortingOrder { get; set; }

    /// <summary>The outermost canvas around an object.</summary>
    public static Canvas? RootOf(SceneObject thing)
    {
        foreach (Canvas canvas in AtWork)
            if (canvas.Camera != null && (thing == canvas.Owner || thing.IsBelow(canvas.Owner))) return canvas;
        return null;
    }

    public void Enter(ref DrawScope scope)
    {
        if (OverrideSorting || Camera != null) scope.Sort(SortingOrder, true);
        // What waits beside the screen isn't to be seen there in a wide window.
        if (Camera != null && Owner.Rect is { } rect) scope.ClipTo(rect.WorldBounds);
    }

    protected override void OnEnabled()
    {
        AtWork.Add(this);
        Fit();
    }

    protected override void OnDisabled() => AtWork.Remove(this);

    protected override void OnLateFrame() => Fit();

    /// <summary>Takes the camera's place and the size of the logical screen.</summary>
    internal void Fit()
    {
        if (!IsAtWork || !Camera.Exists() || Owner.Rect is not { } rect) return;
        Vector2 size = Get<CanvasScaler>()?.SizeFor(Screen.Size) ?? Screen.Size;
        rect.SetAnchors(Middle, Middle);
        rect.Size = size;
        Owner.LocalScale = new(2 * Camera.Size / size.Y);
        Owner.Position = Camera.Owner.Position;
    }
}
