using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>What shows something in its object's rectangle, and what touches meet.</summary>
public abstract class Graphic : Renderer
{
    /// <summary>The material of graphics that have none of their own.</summary>
    public static readonly Material DefaultMaterial = new(Shader.Plain) { Name = "Default UI Material" };

    Material? material;

    /// <summary>False lets touches through to what lies below.</summary>
    [Field] public bool Raycast { get; set; } = true;

    public override Material? Material { get => material ?? DefaultMaterial; set => material = value; }

    public UIRect Rect => Owner.Rect ?? throw new InvalidOperationException($"{this} needs a rectangle.");

    protected internal sealed override void Draw(DrawList list, float alpha)
    {
        if (Get<IMeshEffect>() == null) DrawShape(list, Owner.ToWorld, alpha);
        else MeshEffects.Draw(this, list, alpha);
    }

    /// <summary>Adds quads.</summary>
    /// <param name="list">Where they go.</param>
    /// <param name="toWorld">From the space in which the rectangle lies to the one of the list.</param>
    /// <param name="alpha">What groups above leave of the graphic's own alpha.</param>
    protected internal abstract void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha);

    /// <summary>True when a touch at this place of the world meets the graphic.</summary>
    protected internal virtual bool Holds(Vector2 place) =>
        Owner.Rect is { } rect && Matrix3x2.Invert(Owner.ToWorld, out Matrix3x2 toLocal) && rect.Holds(Vector2.Transform(place, toLocal));
}
