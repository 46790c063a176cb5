namespace Engine.Drawing;

/// <summary>A page of pixels: red, green, blue, alpha, colours multiplied by alpha, the top row first.</summary>
public sealed class Texture(int width, int height, byte[] pixels) : EngineObject
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public byte[] Pixels { get; } = pixels;

    /// <summary>Rises with every change, so that whoever holds a copy on the graphics card knows when it is stale.</summary>
    public int Version { get; private set; }

    public void Changed() => Version++;
}
