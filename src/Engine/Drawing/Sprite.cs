using System.Numerics;
using Engine.Assets;

namespace Engine.Drawing;

/// <summary>A picture: a part of a texture page, with the size at which it was drawn.</summary>
[AssetExtension(".png")]
public sealed class Sprite : EngineObject
{
    /// <summary>The pixels that make one unit in the world.</summary>
    public const float PixelsPerUnit = 64;

    /// <summary>One white pixel, for plain colours.</summary>
    public static Sprite White { get; } = new() { Texture = new(1, 1, [255, 255, 255, 255]), UV = new(0, 0, 1, 1), Size = Vector2.One };

    public required Texture Texture { get; init; }

    /// <summary>Left, top, right and bottom in the texture, from 0 to 1.</summary>
    public required Vector4 UV { get; init; }

    /// <summary>Width and height in logical pixels; on the page there may be more or fewer.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The point that lies on the object's origin, from 0 to 1, from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Left, top, right and bottom strips that keep their size when the picture is sliced, in pixels.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The picture as a package stores it, with the path of its page.</summary>
    public static byte[] Write(string page, Vector4 uv, Vector2 size, Vector2 pivot, Vector4 border)
    {
        using MemoryStream stream = new();
        using BinaryWriter writer = new(stream);
        writer.Write(page);
        foreach (float value in (float[])[uv.X, uv.Y, uv.Z, uv.W, size.X, size.Y, pivot.X, pivot.Y, border.X, border.Y, border.Z, border.W]) writer.Write(value);
        return stream.ToArray();
    }

    internal static Sprite Read(byte[] bytes, AssetPackage package)
    {
        using BinaryReader reader = new(new MemoryStream(bytes));
        string page = reader.ReadString();
        return new()
        {
            Texture = package.Take(page) as Texture ?? throw new InvalidDataException($"its page {page} is missing"),
            UV = new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()),
            Size = new(reader.ReadSingle(), reader.ReadSingle()),
            Pivot = new(reader.ReadSingle(), reader.ReadSingle()),
            Border = new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()),
        };
    }
}
