using System.Numerics;
using Engine.Drawing;

namespace Engine.UI.Controls;

/// <summary>Shows the part around the caret of a text that is too long for its rectangle.</summary>
sealed class TextWindow : Component, IDrawScope
{
    /// <summary>Room at the sides for the caret.</summary>
    const float Margin = 3;

    float home, shift;

    public void Enter(ref DrawScope scope)
    {
        if (Owner.Rect is { } rect)
            scope.ClipTo(Area.Around(rect.Min + new Vector2(shift - Margin, 0), rect.Max + new Vector2(shift + Margin, 0), Owner.ToWorld));
    }

    /// <summary>Moves the text no further than needed, and never so far that it leaves free room.</summary>
    public void Reveal(Text text, int index)
    {
        if (Owner.Rect is not { } rect) return;
        float caret = text.CaretAt(index).Position.X;
        shift = Math.Clamp(shift, MathF.Min(caret - rect.Max.X, caret - rect.Min.X), caret - rect.Min.X);
        float start = text.CaretAt(0).Position.X, end = text.CaretAt(text.Content.Length).Position.X;
        shift = Math.Clamp(shift, MathF.Min(0, start - rect.Min.X), MathF.Max(0, end - rect.Max.X));
        rect.AnchoredPosition = new(home - shift, rect.AnchoredPosition.Y);
    }

    protected override void OnCreated() => home = Owner.Rect?.AnchoredPosition.X ?? 0;
}
