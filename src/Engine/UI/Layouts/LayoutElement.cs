using System.Numerics;
using Engine.Templates;

namespace Engine.UI.Layouts;

/// <summary>What an object wants of the layout around it.</summary>
public sealed class LayoutElement : Component
{
    bool ignoreLayout;
    float preferredWidth = -1, preferredHeight = -1;

    /// <summary>The object is placed by hand, as if it stood outside.</summary>
    [Field] public bool IgnoreLayout { get => ignoreLayout; set => Change(ref ignoreLayout, value); }

    /// <summary>Overrides what the object's content needs; below 0 it doesn't.</summary>
    [Field] public float PreferredWidth { get => preferredWidth; set => Change(ref preferredWidth, value); }
    [Field] public float PreferredHeight { get => preferredHeight; set => Change(ref preferredHeight, value); }

    protected override void OnEnabled() => Owner.Rect?.ContentChanged();
    protected override void OnDisabled() => Owner.Rect?.ContentChanged();

    /// <summary>The size that an object wants when it may be so wide: its own where nothing on it says otherwise.</summary>
    internal static Vector2 WantedSize(UIRect rect, float maxWidth)
    {
        Vector2 size = rect.Size;
        if (rect.Get<IMeasured>() is { } content) size = content.Measure(maxWidth);
        if (rect.Get<LayoutElement>() is { Enabled: true } element)
        {
            if (element.preferredWidth >= 0) size.X = element.preferredWidth;
            if (element.preferredHeight >= 0) size.Y = element.preferredHeight;
        }
        return size;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsAtWork) Owner.Rect?.ContentChanged();
    }
}
