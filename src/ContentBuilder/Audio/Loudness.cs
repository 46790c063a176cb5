using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Measures how loud sound is to the ear, in LUFS: by the way of ITU-R BS.1770, with which broadcasters measure, too.</summary>
static class Loudness
{
    const int Hop = AudioClip.Rate / 10;
    const int HopsInBlock = 4;

    /// <summary>The loudness of all that is not much quieter than the rest. Negative infinity for silence.</summary>
    public static double Measure(params ReadOnlySpan<float[]> channels)
    {
        double[] energies = new double[Math.Max(HopsInBlock, (channels[0].Length + Hop - 1) / Hop)];
        foreach (float[] channel in channels) AddEnergies(channel, energies);
        double[] blocks = new double[energies.Length - HopsInBlock + 1];
        for (int i = 0; i < blocks.Length; i++)
            for (int hop = 0; hop < HopsInBlock; hop++) blocks[i] += energies[i + hop] / (HopsInBlock * Hop);

        // One channel comes out of both speakers.
        double sides = channels.Length == 1 ? 2 : 1;
        // What is 50 dB below the loudest part counts as silence; of the rest only what is at most 10 dB below its mean.
        double heard = blocks.Max() / 100_000;
        double all = blocks.Where(energy => energy >= heard).Average();
        double loud = blocks.Where(energy => energy >= Math.Max(heard, all / 10)).Average();
        return -0.691 + (10 * Math.Log10(loud * sides));
    }

    /// <summary>The energy of each tenth of a second as the ear weighs it: little for the bass, more for the treble.</summary>
    static void AddEnergies(float[] samples, double[] energies)
    {
        var head = Biquad.HighShelf(1681.97, 0.7072, 4);
        var bass = Biquad.Highpass(38.135, 0.5003);
        for (int i = 0; i < samples.Length; i++)
        {
            double heard = bass.Next(head.Next(samples[i]));
            energies[i / Hop] += heard * heard;
        }
    }
}
