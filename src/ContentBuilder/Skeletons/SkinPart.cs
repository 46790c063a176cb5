using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using ContentBuilder.Pictures;
using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Skeletons;

/// <summary>
/// Cuts one part out of a skin: the group's own drawing, with the gradients and clips it uses, just as large as what it shows.
/// Where the group stands in the skin's picture is for the eye only; its own 0, 0 lies on the bone.
/// </summary>
static class SkinPart
{
    /// <summary>To be raised whenever the same drawing is to be measured otherwise: the cache keeps old measures.</summary>
    const int Version = 1;

    const string Space = "http://www.w3.org/2000/svg";

    /// <summary>The distance that a part may reach from its bone.</summary>
    const int Reach = 1000;

    public static PictureFile? Cut(string path, XElement group, XElement skin, float detail, WorkCache cache)
    {
        XElement drawing = new(group);
        drawing.Attribute("transform")?.Remove();
        XElement definitions = new(XName.Get("defs", Space), Used(drawing, skin));
        string whole = Picture(drawing, definitions, new(-Reach, -Reach, 2 * Reach, 2 * Reach), 1);
        SKRectI bounds = MemoryMarshal.Read<SKRectI>(cache.Get($"bounds {Version} {whole}", () => MemoryMarshal.AsBytes([Bounds(whole) ?? default]).ToArray()));
        if (bounds.IsEmpty) return null;
        Vector2 pivot = new(-bounds.Left / (float)bounds.Width, 1 + bounds.Top / (float)bounds.Height);
        return new(path, Picture(drawing, definitions, bounds, detail), default, pivot, detail);
    }

    /// <summary>The definitions that a drawing names, and those that they name.</summary>
    static IEnumerable<XElement> Used(XElement drawing, XElement skin)
    {
        Dictionary<string, XElement> known = [];
        foreach (XElement one in skin.Descendants(XName.Get("defs", Space)).Elements())
            if (one.Attribute("id")?.Value is { } id) known[id] = one;
        HashSet<XElement> used = [];
        Collect(drawing);
        return used;

        void Collect(XElement from)
        {
            foreach (XAttribute attribute in from.DescendantsAndSelf().Attributes())
            {
                string text = attribute.Value;
                string? id = text.StartsWith("url(#", StringComparison.Ordinal) ? text[5..^1] : attribute.Name.LocalName == "href" ? text.TrimStart('#') : null;
                if (id != null && known.TryGetValue(id, out XElement? one) && used.Add(one)) Collect(one);
            }
        }
    }

    static string Picture(XElement drawing, XElement definitions, SKRectI box, float detail) => new XElement(XName.Get("svg", Space),
        new XAttribute("width", box.Width), new XAttribute("height", box.Height),
        new XAttribute("viewBox", string.Create(CultureInfo.InvariantCulture, $"{box.Left} {box.Top} {box.Width} {box.Height}")),
        detail == 1 ? null : new XAttribute(PictureFile.DetailAttribute, detail),
        definitions, drawing).ToString(SaveOptions.DisableFormatting);

    /// <summary>What the picture covers, with a clear pixel around it for smooth edges; null when it shows nothing.</summary>
    static SKRectI? Bounds(string svg)
    {
        using SKSvg document = new();
        if (document.FromSvg(svg) is not { } picture) return null;
        // The recorder tells where strokes and fills reach; what clips leave of them only shows once it is drawn.
        using SKPictureRecorder recorder = new();
        picture.Playback(recorder.BeginRecording(picture.CullRect, true));
        using SKPicture measured = recorder.EndRecording();
        SKRectI box = SKRectI.Ceiling(measured.CullRect, true);
        if (box.IsEmpty) return null;
        using SKBitmap bitmap = new(new SKImageInfo(box.Width, box.Height, SKColorType.Alpha8));
        using SKCanvas canvas = new(bitmap);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return Covered(bitmap) is { } covered
            ? new(covered.Left + box.Left - Reach - 1, covered.Top + box.Top - Reach - 1,
                covered.Right + box.Left - Reach + 1, covered.Bottom + box.Top - Reach + 1)
            : null;
    }

    static SKRectI? Covered(SKBitmap bitmap)
    {
        ReadOnlySpan<byte> pixels = bitmap.GetPixelSpan();
        int left = bitmap.Width, right = 0, top = -1, bottom = 0;
        for (int y = 0; y < bitmap.Height; y++)
        {
            ReadOnlySpan<byte> row = pixels.Slice(y * bitmap.RowBytes, bitmap.Width);
            int first = row.IndexOfAnyExcept((byte)0);
            if (first < 0) continue;
            if (top < 0) top = y;
            bottom = y + 1;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept((byte)0) + 1);
        }
        return top < 0 ? null : new(left, top, right, bottom);
    }
}
