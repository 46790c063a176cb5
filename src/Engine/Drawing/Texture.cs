using System.IO.Compression;

namespace Engine.Drawing;

/// <summary>A page of pixels: red, green, blue, alpha, colours multiplied by alpha, the top row first.</summary>
public sealed class Texture : EngineObject
{
    /// <summary>The bytes before the pixels, which hold width and height.</summary>
    const int HeadLength = 8;

    readonly byte[]? pixels;
    readonly Func<Stream>? stored;
    Task<byte[][]>? unpacking;
    int changedFrom, changedTo;

    /// <summary>A page whose pixels may change; see <see cref="Changed"/>.</summary>
    public Texture(int width, int height, byte[] pixels) : this(width, height) => this.pixels = pixels;

    /// <summary>A page that a camera draws into.</summary>
    public Texture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    /// <summary>A page of a package.</summary>
    Texture(int width, int height, Func<Stream> stored) : this(width, height)
    {
        this.stored = stored;
        // Side by side, away from the main thread.
        if (WillBeDrawn) unpacking = Task.Run(Unpack);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>A camera draws into it.</summary>
    public bool IsTarget => pixels == null && stored == null;

    /// <summary>The texture can't change and has smaller copies of itself, for being seen from afar.</summary>
    public bool HasLevels => stored != null;

    /// <summary>What the graphics card holds of it.</summary>
    internal ITextureCopy? OnCard { get; set; }

    /// <summary>Something draws in this program. Else pages of packages stay packed.</summary>
    internal static bool WillBeDrawn { get; set; }

    /// <summary>Called with each page that comes out of a package, long before it is drawn.</summary>
    internal static Action<Texture>? Arrived { get; set; }

    /// <summary>False while a page is still being unpacked; asking begins it.</summary>
    internal bool IsUnpacked => stored == null || (unpacking ??= Task.Run(Unpack)).IsCompleted;

    /// <summary>Some rows have new pixels; all when nothing is said.</summary>
    public void Changed(int top = 0, int height = int.MaxValue)
    {
        int end = Math.Min(Height, (int)Math.Min((long)top + height, int.MaxValue));
        (changedFrom, changedTo) = changedFrom == changedTo ? (top, end) : (Math.Min(changedFrom, top), Math.Max(changedTo, end));
    }

    /// <summary>The pixels as they are now; reading back what a camera has drawn is slow.</summary>
    public byte[] ReadPixels() => IsTarget ? OnCard?.Read() ?? new byte[Width * Height * 4] : Load()[0];

    /// <summary>Gives the memory of the graphics card back.</summary>
    public void Release()
    {
        OnCard?.Dispose();
        OnCard = null;
    }

    /// <summary>The pixels, in full size and, where there are any, in half and quarter size. Unpacked ones are not kept.</summary>
    internal byte[][] Load()
    {
        if (pixels != null) return [pixels];
        Task<byte[][]> task = unpacking ?? Task.Run(Unpack);
        unpacking = null;
        return task.Result;
    }

    /// <summary>Nobody needs the unpacked pixels any more. True when there were some.</summary>
    internal bool Forget()
    {
        if (unpacking == null) return false;
        unpacking = null;
        return true;
    }

    /// <summary>The rows that have changed since the last call.</summary>
    internal (int Top, int Height) TakeChanges()
    {
        (int Top, int Height) rows = (changedFrom, changedTo - changedFrom);
        changedFrom = changedTo = 0;
        return rows;
    }

    /// <summary>The page as a package stores it.</summary>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> pixels)
    {
        using MemoryStream stream = new();
        stream.Write(BitConverter.GetBytes(width));
        stream.Write(BitConverter.GetBytes(height));
        using (DeflateStream packed = new(stream, CompressionLevel.Fastest, true)) packed.Write(pixels);
        return stream.ToArray();
    }

    /// <summary>A page that a package stores. Its pixels are only read when they are needed, and not by the main thread.</summary>
    /// <param name="open">Gives the page from its first byte on, each time anew.</param>
    internal static Texture Read(Func<Stream> open)
    {
        using Stream start = open();
        Span<byte> size = stackalloc byte[HeadLength];
        start.ReadExactly(size);
        Texture page = new(BitConverter.ToInt32(size), BitConverter.ToInt32(size[4..]), open);
        Arrived?.Invoke(page);
        return page;
    }

    byte[][] Unpack()
    {
        byte[] pixels = new byte[Width * Height * 4];
        using Stream page = stored!();
        page.Position += HeadLength;
        using DeflateStream stream = new(page, CompressionMode.Decompress);
        stream.ReadExactly(pixels);
        byte[] half = Pixels.Halve(pixels, Width, Height);
        return [pixels, half, Pixels.Halve(half, Width / 2, Height / 2)];
    }
}
