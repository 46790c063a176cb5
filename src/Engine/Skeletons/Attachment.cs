using System.Numerics;
using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>Something that hangs in a slot.</summary>
public abstract class Attachment(string name)
{
    public string Name { get; } = name;

    /// <summary>The skin that it came with: animations that change the slot's picture take it from there.</summary>
    internal Skin? Skin { get; set; }
}

/// <summary>A place on a slot's bone: a muzzle, a hand. Shows nothing.</summary>
public sealed class PointAttachment(string name, Vector2 position, float angle) : Attachment(name)
{
    public Vector2 Position { get; } = position;
    public float Angle { get; } = angle;
}

/// <summary>A picture, drawn at its own size around a place on the slot's bone.</summary>
public sealed class PictureAttachment(string name, Sprite sprite, Vector2 middle) : Attachment(name)
{
    public Sprite Sprite { get; } = sprite;

    /// <summary>The corners in the bone's space.</summary>
    public Vector2 Min { get; } = middle - sprite.Size / (2 * Sprite.PixelsPerUnit);
    public Vector2 Max { get; } = middle + sprite.Size / (2 * Sprite.PixelsPerUnit);

    /// <summary>A picture whose own pivot lies on the bone.</summary>
    public PictureAttachment(string name, Sprite sprite) : this(name, sprite, (new Vector2(0.5f, 0.5f) - sprite.Pivot) * sprite.Size / Sprite.PixelsPerUnit) { }

    /// <summary>Another picture in the same place.</summary>
    public PictureAttachment With(Sprite other) => new(Name, other, (Min + Max) / 2) { Skin = Skin };
}
