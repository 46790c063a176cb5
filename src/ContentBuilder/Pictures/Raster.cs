using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Pictures;

/// <summary>Premultiplied pixels of one picture.</summary>
/// <param name="Stored">Width, height and pixels as the cache keeps them: pictures are large, and all of a group are in memory at once.</param>
public sealed record Raster(byte[] Stored)
{
    /// <summary>To be raised whenever the same SVG is to give other pixels: the cache keeps old ones.</summary>
    const int Version = 2;

    const int HeadLength = 8;

    public int Width => BitConverter.ToInt32(Stored);
    public int Height => BitConverter.ToInt32(Stored, 4);
    public ReadOnlySpan<byte> Pixels => Stored.AsSpan(HeadLength);

    /// <summary>Draws a picture at its own size, as finely as it asks for.</summary>
    public static Raster Draw(PictureFile file, WorkCache cache)
    {
        try { return new(cache.Get($"picture {Version} {file.Svg}", () => Draw(file.Svg, file.Detail))); }
        catch (Exception exception) when (exception is not (InvalidDataException or IOException))
        {
            // Whatever the library stumbles over is a mistake in the picture.
            throw new InvalidDataException($"the picture can't be drawn: {exception.Message}", exception);
        }
    }

    static byte[] Draw(string svg, float detail)
    {
        using SKSvg document = new();
        SKPicture picture = document.FromSvg(svg) ?? throw new InvalidDataException("the picture can't be drawn");
        int width = (int)MathF.Ceiling(picture.CullRect.Width * detail), height = (int)MathF.Ceiling(picture.CullRect.Height * detail);
        if (width < 1 || height < 1) throw new InvalidDataException("the picture has no size");
        using SKBitmap bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(detail);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return [.. BitConverter.GetBytes(width), .. BitConverter.GetBytes(height), .. bitmap.GetPixelSpan()];
    }
}
