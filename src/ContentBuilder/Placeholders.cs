using System.Numerics;
using ContentBuilder.Pictures;
using Engine.Audio;

namespace ContentBuilder;

/// <summary>What stands in for pictures and sounds that the tables name and nobody has made yet.</summary>
static class Placeholders
{
    const string Tile = """
        <svg xmlns="http://www.w3.org/2000/svg" width="96" height="96">
          <rect x="3" y="3" width="90" height="90" rx="12" fill="#8a8f98" stroke="#5b606a" stroke-width="6"/>
        </svg>
        """;

    public static PictureFile Picture(string path) => new(path, Tile, Vector4.Zero, new(0.5f));

    /// <summary>A soft click.</summary>
    public static byte[] Sound()
    {
        short[] samples = new short[AudioClip.Rate / 50];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)(3000 * MathF.Sin(i * 0.1f) * (1 - ((float)i / samples.Length)));
        return new AudioClip(samples, 1).Write();
    }
}
