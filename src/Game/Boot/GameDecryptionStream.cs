/*
 * Reads and seeks go straight to the wrapped file, and each chunk is unscrambled in the caller's
 * buffer; as one key serves every byte wherever it stands, a seek needs no adjustment.
 */
namespace Boot;

/// <summary>A scrambled file as its plain bytes, however it is read.</summary>
public sealed class GameDecryptionStream(Stream file) : Stream
{
    public override bool CanRead => true;
    public override bool CanSeek => true;
    public override bool CanWrite => false;
    public override long Length => file.Length;
    public override long Position { get => file.Position; set => file.Position = value; }

    /// <summary>Every other way to read leads here.</summary>
    public override int Read(Span<byte> buffer)
    {
        int count = file.Read(buffer);
        // Only what was read: when 5 bytes come for a buffer of 8, the last 3 stay as the caller
        // had them.
        GameDecryption.Scramble(buffer[..count]);
        return count;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));
    public override long Seek(long offset, SeekOrigin origin) => file.Seek(offset, origin);
    public override void Flush() { }
    public override void SetLength(long value) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        // The file belongs to this stream and is closed with it.
        if (disposing) file.Dispose();
        base.Dispose(disposing);
    }
}
