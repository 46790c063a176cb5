using System.Numerics;

namespace Engine.Drawing;

/// <summary>A run of triangles that one draw call can show.</summary>
public readonly record struct DrawCommand(Texture Texture, Material? Material, Vector4 Clip, int FirstIndex, int IndexCount);

/// <summary>
/// Everything that a frame shows, as textured triangles in drawing order. Neighbours with the same texture, material and clip
/// rectangle become one command. The arrays are kept from frame to frame.
/// </summary>
public sealed class DrawList
{
    /// <summary>The clip rectangle of what isn't clipped: left, bottom, right, top.</summary>
    public static readonly Vector4 NoClip = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

    Vertex[] vertices = new Vertex[4096];
    int[] indices = new int[6144];
    DrawCommand[] commands = new DrawCommand[64];
    int vertexCount, indexCount, commandCount;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<int> Indices => indices.AsSpan(0, indexCount);
    public ReadOnlySpan<DrawCommand> Commands => commands.AsSpan(0, commandCount);

    /// <summary>Holds for what is added from now on; null for the plain look.</summary>
    public Material? Material { get; set; }

    /// <summary>Left, bottom, right, top in the world; holds for what is added from now on.</summary>
    public Vector4 Clip { get; set; } = NoClip;

    public void Clear()
    {
        vertexCount = indexCount = commandCount = 0;
        Material = null;
        Clip = NoClip;
    }

    /// <summary>A rectangle of an object's own space with a part of a texture (left, top, right, bottom) on it.</summary>
    public void Quad(Texture texture, in Matrix3x2 toWorld, Vector2 min, Vector2 max, Vector4 uv, uint color)
    {
        Span<Vertex> corners = Add(texture, 4, 6, out Span<int> order, out int first);
        corners[0] = new(Vector2.Transform(min, toWorld), new(uv.X, uv.W), color);
        corners[1] = new(Vector2.Transform(new(min.X, max.Y), toWorld), new(uv.X, uv.Y), color);
        corners[2] = new(Vector2.Transform(max, toWorld), new(uv.Z, uv.Y), color);
        corners[3] = new(Vector2.Transform(new(max.X, min.Y), toWorld), new(uv.Z, uv.W), color);
        order[0] = first;
        order[1] = first + 1;
        order[2] = first + 2;
        order[3] = first;
        order[4] = first + 2;
        order[5] = first + 3;
    }

    /// <summary>Room for triangles of the caller's own making; their indices start at <paramref name="firstVertex"/>.</summary>
    public Span<Vertex> Add(Texture texture, int vertexRoom, int indexRoom, out Span<int> order, out int firstVertex)
    {
        if (vertexCount + vertexRoom > vertices.Length) Array.Resize(ref vertices, Math.Max(vertices.Length * 2, vertexCount + vertexRoom));
        if (indexCount + indexRoom > indices.Length) Array.Resize(ref indices, Math.Max(indices.Length * 2, indexCount + indexRoom));
        if (commandCount > 0 && commands[commandCount - 1] is var last && last.Texture == texture && last.Material == Material && last.Clip == Clip)
        {
            commands[commandCount - 1] = last with { IndexCount = last.IndexCount + indexRoom };
        }
        else
        {
            if (commandCount == commands.Length) Array.Resize(ref commands, commandCount * 2);
            commands[commandCount++] = new(texture, Material, Clip, indexCount, indexRoom);
        }
        firstVertex = vertexCount;
        order = indices.AsSpan(indexCount, indexRoom);
        vertexCount += vertexRoom;
        indexCount += indexRoom;
        return vertices.AsSpan(firstVertex, vertexRoom);
    }
}
