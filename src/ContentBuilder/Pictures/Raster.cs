using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Pictures;

/// <summary>Premultiplied pixels of one picture.</summary>
public sealed record Raster(int Width, int Height, byte[] Pixels)
{
    const int Version = 2;

    /// <summary>Draws a picture at its own size, as finely as it asks for.</summary>
    public static Raster Draw(PictureFile file, WorkCache cache)
    {
        byte[] bytes;
        try { bytes = cache.Get($"picture {Version} {file.Svg}", () => Write(Draw(file.Svg, file.Detail))); }
        catch (Exception exception) when (exception is not (InvalidDataException or IOException))
        {
            // Whatever the library stumbles over is a mistake in the picture.
            throw new InvalidDataException($"the picture can't be drawn: {exception.Message}", exception);
        }
        return new(BitConverter.ToInt32(bytes), BitConverter.ToInt32(bytes, 4), bytes[8..]);
    }

    static byte[] Write(Raster raster) => [.. BitConverter.GetBytes(raster.Width), .. BitConverter.GetBytes(raster.Height), .. raster.Pixels];

    static Raster Draw(string svg, float detail)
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
        return new(width, height, bitmap.Bytes);
    }
}
