using System.Numerics;
using Engine.Templates;
using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Shows a number between two others as a bar; with a handle, or without one, the player can set it.</summary>
public class Slider : Control, IPointerDown, IDrag
{
    float value, min, max = 1;

    [Field] public float Min { get => min; set => Change(ref min, value); }
    [Field] public float Max { get => max; set => Change(ref max, value); }

    [Field]
    public float Value
    {
        get => Math.Clamp(value, min, MathF.Max(min, max));
        set
        {
            float before = Value;
            this.value = value;
            if (Value == before) return;
            Show();
            Changed?.Invoke(Value);
        }
    }

    /// <summary>Reaches from the left end of its parent to the value. A picture of the type Filled is cut instead.</summary>
    [Field] public UIRect? Fill { get; set; }

    /// <summary>Stands at the value, inside its parent.</summary>
    [Field] public UIRect? Handle { get; set; }

    /// <summary>Called when the value changes, by the player or by code.</summary>
    public Action<float>? Changed { get; set; }

    public void OnPointerDown(PointerEvent e)
    {
        e.DragThreshold = 0;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!Interactable) return;
        UIRect track = (Handle ?? Fill)?.Owner.Parent?.Rect ?? Rect;
        Value = min + (max - min) * Math.Clamp((track.FromScreen(e.Position).X - track.Min.X) / track.Width, 0, 1);
    }

    /// <summary>A bar that only shows something leaves the drag to the list around it, also where buttons lie on the bar.</summary>
    public bool TakesDrag(Vector2 direction) => Interactable;

    protected override void OnLoaded() => Show();

    void Change(ref float field, float value)
    {
        field = value;
        Show();
    }

    void Show()
    {
        float part = max > min ? (Value - min) / (max - min) : 0;
        if (Fill?.Get<Image>() is { Type: ImageType.Filled } image) image.FillAmount = part;
        else Fill?.SetAnchors(Fill.AnchorMin with { X = 0 }, Fill.AnchorMax with { X = part });
        Handle?.SetAnchors(Handle.AnchorMin with { X = part }, Handle.AnchorMax with { X = part });
    }
}
