namespace ContentBuilder.Pictures;

/// <summary>
/// A page that many pictures share. They stand on a skyline: each goes where its top ends lowest. Every picture gets a border
/// of its own edge pixels, so that scaled drawing never picks up a neighbour.
/// </summary>
public sealed class AtlasPage(int width, int height)
{
    /// <summary>The clear pixels around each picture: enough for one drawn at a quarter of its size.</summary>
    public const int Margin = 4;

    readonly List<(int X, int Y, int Width)> skyline = [(0, 0, width)];
    readonly byte[] pixels = new byte[width * height * 4];

    public int Width => width;
    public int Height { get; private set; }
    public ReadOnlySpan<byte> Pixels => pixels.AsSpan(0, width * Height * 4);

    /// <summary>Places a picture and gives its left upper corner; null when the page is full.</summary>
    public (int X, int Y)? Add(Raster picture)
    {
        int needWidth = picture.Width + 2 * Margin, needHeight = picture.Height + 2 * Margin;
        int best = -1, bestY = int.MaxValue;
        for (int i = 0; i < skyline.Count; i++)
        {
            if (FitAt(i, needWidth) is { } y && y + needHeight <= height && y < bestY) (best, bestY) = (i, y);
        }
        if (best < 0) return null;
        int x = skyline[best].X;
        Raise(best, x, bestY + needHeight, needWidth);
        Height = Math.Max(Height, bestY + needHeight);
        Copy(picture, x + Margin, bestY + Margin);
        return (x + Margin, bestY + Margin);
    }

    /// <summary>Drops the rows that no picture uses; pages keep heights of whole blocks.</summary>
    public void Crop() => Height = Math.Min(height, (Height + 63) / 64 * 64);

    /// <summary>How high a picture of this width would stand if its left edge were at a step of the skyline.</summary>
    int? FitAt(int index, int needWidth)
    {
        if (skyline[index].X + needWidth > width) return null;
        int y = 0;
        for (int i = index, left = needWidth; left > 0; left -= skyline[i].Width, i++) y = Math.Max(y, skyline[i].Y);
        return y;
    }

    void Raise(int index, int x, int top, int needWidth)
    {
        skyline.Insert(index, (x, top, needWidth));
        int end = x + needWidth;
        while (index + 1 < skyline.Count && skyline[index + 1].X < end)
        {
            (int nextX, int nextY, int nextWidth) = skyline[index + 1];
            skyline.RemoveAt(index + 1);
            if (nextX + nextWidth > end) skyline.Insert(index + 1, (end, nextY, nextX + nextWidth - end));
        }
    }

    void Copy(Raster picture, int x, int y)
    {
        int stride = width * 4;
        for (int row = -Margin; row < picture.Height + Margin; row++)
        {
            ReadOnlySpan<byte> from = picture.Pixels.Slice(Math.Clamp(row, 0, picture.Height - 1) * picture.Width * 4, picture.Width * 4);
            Span<byte> to = pixels.AsSpan((y + row) * stride, stride);
            from.CopyTo(to[(x * 4)..]);
            for (int i = 1; i <= Margin; i++)
            {
                from[..4].CopyTo(to[((x - i) * 4)..]);
                from[^4..].CopyTo(to[((x + picture.Width - 1 + i) * 4)..]);
            }
        }
    }
}
