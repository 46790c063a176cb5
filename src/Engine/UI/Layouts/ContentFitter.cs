using Engine.Templates;

namespace Engine.UI.Layouts;

/// <summary>Gives its object the size that its content needs: a text, or a layout with its cells.</summary>
public sealed class ContentFitter : Layout
{
    bool width, height;
    float maxWidth = float.PositiveInfinity;

    [Field]
    public bool Width
    {
        get => width;
        set
        {
            width = value;
            Invalidate();
        }
    }

    [Field]
    public bool Height
    {
        get => height;
        set
        {
            height = value;
            Invalidate();
        }
    }

    /// <summary>A text that needs more takes a further line.</summary>
    [Field]
    public float MaxWidth
    {
        get => maxWidth;
        set
        {
            maxWidth = value;
            Invalidate();
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Rect.ContentChange += Invalidate;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Rect.ContentChange -= Invalidate;
    }

    protected override void Arrange()
    {
        if (width) Rect.Width = LayoutElement.WantedSize(Rect, maxWidth).X;
        if (height) Rect.Height = LayoutElement.WantedSize(Rect, Rect.Width).Y;
    }
}
