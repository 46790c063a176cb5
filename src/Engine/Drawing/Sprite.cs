using System.Numerics;
using Engine.Assets;

namespace Engine.Drawing;

/// <summary>A picture: a part of a texture page, with the size at which it was drawn.</summary>
[AssetExtension(".png")]
public sealed class Sprite : EngineObject
{
    /// <summary>In the world, so many pixels make one unit.</summary>
    public const float PixelsPerUnit = 64;

    public required Texture Texture { get; init; }

    /// <summary>Left, top, right and bottom in the texture, from 0 to 1.</summary>
    public required Vector4 UV { get; init; }

    /// <summary>Width and height in logical pixels; on the page there may be more or fewer.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The point that lies on the object's origin, from 0 to 1, from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Left, top, right and bottom strips that keep their size when the picture is sliced, in pixels.</summary>
    public Vector4 Border { get; init; }
}
