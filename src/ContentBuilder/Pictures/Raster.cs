using System.Security.Cryptography;
using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Pictures;

/// <summary>Premultiplied pixels of one picture.</summary>
public sealed record Raster(int Width, int Height, byte[] Pixels)
{
    const int Version = 1;

    /// <summary>Draws an SVG text at its own size. Drawn pictures are kept in a folder by the hash of their text.</summary>
    public static Raster Draw(string svg, string cacheFolder)
    {
        string key = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Version + svg)), 0, 12);
        string cached = Path.Combine(cacheFolder, key + ".rgba");
        if (File.Exists(cached)) return Read(cached);
        Raster raster = Draw(svg);
        string fresh = $"{cached}.{Environment.ProcessId}";
        using (BinaryWriter writer = new(File.Create(fresh)))
        {
            writer.Write(raster.Width);
            writer.Write(raster.Height);
            writer.Write(raster.Pixels);
        }
        File.Move(fresh, cached, true);
        return raster;
    }

    static Raster Read(string file)
    {
        using BinaryReader reader = new(File.OpenRead(file));
        int width = reader.ReadInt32(), height = reader.ReadInt32();
        return new(width, height, reader.ReadBytes(width * height * 4));
    }

    static Raster Draw(string svg)
    {
        using SKSvg document = new();
        SKPicture picture = document.FromSvg(svg) ?? throw new InvalidDataException("the picture can't be drawn");
        int width = (int)MathF.Ceiling(picture.CullRect.Width), height = (int)MathF.Ceiling(picture.CullRect.Height);
        if (width < 1 || height < 1) throw new InvalidDataException("the picture has no size");
        using SKBitmap bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return new(width, height, bitmap.Bytes);
    }
}
