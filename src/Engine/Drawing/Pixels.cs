using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Work on the bytes of pictures: red, green, blue, alpha, colours multiplied by alpha, the top row first.</summary>
public static class Pixels
{
    /// <summary>The picture at half its size: each pixel is the mean of four.</summary>
    public static byte[] Halve(byte[] pixels, int width, int height)
    {
        int newWidth = Math.Max(1, width / 2), newHeight = Math.Max(1, height / 2);
        byte[] halved = new byte[newWidth * newHeight * 4];
        ReadOnlySpan<uint> from = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        Span<uint> to = MemoryMarshal.Cast<byte, uint>(halved.AsSpan());
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        for (int y = 0; y < newHeight; y++)
        {
            for (int x = 0; x < newWidth; x++)
            {
                int at = y * 2 * width + x * 2;
                uint a = from[at], b = from[at + right], c = from[at + below], d = from[at + below + right];
                // Two channels at a time, with room between them for the sums.
                uint even = (a & 0xFF00FF) + (b & 0xFF00FF) + (c & 0xFF00FF) + (d & 0xFF00FF) + 0x020002;
                uint odd = (a >> 8 & 0xFF00FF) + (b >> 8 & 0xFF00FF) + (c >> 8 & 0xFF00FF) + (d >> 8 & 0xFF00FF) + 0x020002;
                to[y * newWidth + x] = even >> 2 & 0xFF00FF | (odd >> 2 & 0xFF00FF) << 8;
            }
        }
        return halved;
    }

    public static void SavePng(string file, int width, int height, byte[] pixels)
    {
        using SKImage image = SKImage.FromPixelCopy(new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        using FileStream stream = File.Create(file);
        png.SaveTo(stream);
    }
}
