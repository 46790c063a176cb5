namespace Engine.Audio;

/// <summary>
/// Adds up all playing voices. The sound card's thread asks for block after block with <see cref="Mix"/>; without a card, <see cref="Skip"/> lets the
/// time pass in silence, so that sounds end when they should.
/// </summary>
public sealed class Mixer
{
    readonly List<Voice> voices = new(64);
    readonly Limiter limiter = new();
    readonly float[] chunk = new float[2 * Limiter.Chunk];

    internal Lock Gate { get; } = new();

    /// <summary>Whether to wait for a clip that is still being unpacked. A recording can; at the sound card the wait would be heard as a gap.</summary>
    public bool Waits { get; set; }

    /// <summary>Fills a block of stereo samples. Its frames must be a multiple of <see cref="Limiter.Chunk"/>.</summary>
    public void Mix(Span<short> block)
    {
        if (block.Length % chunk.Length != 0) throw new ArgumentException($"a block holds whole chunks of {chunk.Length} samples", nameof(block));
        for (; block.Length > 0; block = block[chunk.Length..])
        {
            Sum(chunk);
            limiter.Process(chunk);
            for (int i = 0; i < chunk.Length; i++) block[i] = (short)(chunk[i] * short.MaxValue);
        }
    }

    /// <summary>Puts the next chunk of all voices together as it is before the limiter: 1 is full scale, and there may be more.</summary>
    public void Sum(Span<float> into)
    {
        into.Clear();
        lock (Gate)
        {
            for (int i = voices.Count - 1; i >= 0; i--)
            {
                voices[i].Mix(into);
                if (voices[i].IsIdle) Remove(i);
            }
        }
    }

    /// <summary>Lets all voices move on by some seconds, unheard.</summary>
    public void Skip(double seconds)
    {
        lock (Gate)
        {
            for (int i = voices.Count - 1; i >= 0; i--)
            {
                voices[i].Skip(seconds * AudioClip.Rate);
                if (voices[i].IsIdle) Remove(i);
            }
        }
    }

    internal void Add(Voice voice)
    {
        if (!voices.Contains(voice)) voices.Add(voice);
    }

    void Remove(int index)
    {
        voices[index] = voices[^1];
        voices.RemoveAt(voices.Count - 1);
    }
}
