using System.IO.Compression;

namespace Engine.Drawing;

/// <summary>A page of pixels: red, green, blue, alpha, colours multiplied by alpha, the top row first.</summary>
public sealed class Texture : EngineObject
{
    readonly Task<byte[]> pixels;

    public Texture(int width, int height, byte[] pixels) : this(width, height, Task.FromResult(pixels)) { }

    Texture(int width, int height, Task<byte[]> pixels)
    {
        Width = width;
        Height = height;
        this.pixels = pixels;
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Waits when the pixels are still being unpacked.</summary>
    public byte[] Pixels => pixels.Result;

    /// <summary>Rises with every change, so that whoever holds a copy on the graphics card knows when it is stale.</summary>
    public int Version { get; private set; }

    public void Changed() => Version++;

    /// <summary>The page as a package stores it.</summary>
    public static byte[] Write(int width, int height, byte[] pixels)
    {
        using MemoryStream stream = new();
        stream.Write(BitConverter.GetBytes(width));
        stream.Write(BitConverter.GetBytes(height));
        using (DeflateStream packed = new(stream, CompressionLevel.Fastest, true)) packed.Write(pixels);
        return stream.ToArray();
    }

    /// <summary>Pages are unpacked side by side, away from the main thread.</summary>
    internal static Texture Read(byte[] bytes)
    {
        int width = BitConverter.ToInt32(bytes, 0), height = BitConverter.ToInt32(bytes, 4);
        return new(width, height, Task.Run(() =>
        {
            byte[] pixels = new byte[width * height * 4];
            using DeflateStream packed = new(new MemoryStream(bytes, 8, bytes.Length - 8), CompressionMode.Decompress);
            packed.ReadExactly(pixels);
            return pixels;
        }));
    }
}
