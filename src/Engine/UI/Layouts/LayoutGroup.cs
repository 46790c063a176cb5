using System.Numerics;
using Engine.Templates;

namespace Engine.UI.Layouts;

/// <summary>
/// Places the children of its object, in their order. Those that are switched off leave no gap. A placed child is anchored to
/// the upper left corner.
/// </summary>
public abstract class LayoutGroup : Layout, IMeasured
{
    static readonly Vector2 TopLeft = new(0, 1);

    readonly List<UIRect> children = [];
    Vector4 padding;
    Alignment alignment;

    /// <summary>Free room at the edges: left, top, right, bottom.</summary>
    [Field] public Vector4 Padding { get => padding; set => Change(ref padding, value); }

    /// <summary>Where the children lie when there is room to spare.</summary>
    [Field] public Alignment Alignment { get => alignment; set => Change(ref alignment, value); }

    public Vector2 Measure(float maxWidth = float.PositiveInfinity) =>
        Lay(Collect(), new(maxWidth - Margins.X, float.PositiveInfinity), false) + Margins;

    protected override void Arrange() => Lay(Collect(), Rect.Size - Margins, true);

    /// <summary>Places the children in so much room, or only finds out how much they need.</summary>
    protected abstract Vector2 Lay(List<UIRect> children, Vector2 room, bool place);

    /// <summary>The part of the spare room that lies left of the children and above them.</summary>
    protected Vector2 Lean => new((int)alignment % 3 / 2f, (int)alignment / 3 / 2f);

    /// <summary>Puts a child's upper left corner so far right of the padding and below it.</summary>
    protected void Place(UIRect child, Vector2 corner, Vector2 size)
    {
        child.SetAnchors(TopLeft, TopLeft);
        child.Size = size;
        child.AnchoredPosition = new(padding.X + corner.X + child.Pivot.X * size.X, -padding.Y - corner.Y - (1 - child.Pivot.Y) * size.Y);
    }

    protected void Change<T>(ref T field, T value) where T : struct
    {
        field = value;
        OnChildrenChange();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Rect.ChildrenChange += OnChildrenChange;
        Rect.ContentChanged();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Rect.ChildrenChange -= OnChildrenChange;
    }

    Vector2 Margins => new(padding.X + padding.Z, padding.Y + padding.W);

    void OnChildrenChange()
    {
        if (IsWorking || !IsAtWork) return;
        Invalidate();
        Rect.ContentChanged();
    }

    List<UIRect> Collect()
    {
        children.Clear();
        for (int i = 0; i < Owner.Children.Count; i++)
        {
            SceneObject child = Owner.Children[i];
            if (child is { IsOn: true, Rect: { } rect } && child.Get<LayoutElement>() is not { IgnoreLayout: true }) children.Add(rect);
        }
        return children;
    }
}
