using ContentBuilder.Audio;
using Engine.Audio;

namespace Game.Tests.Audio;

/// <summary>What the ear tells short sounds apart by: how loud each third of an octave is, every 20 ms of the first second.</summary>
sealed class Fingerprint
{
    const int Slices = 50;
    const int Slice = AudioClip.Rate / Slices;

    const int Bands = 21;

    readonly double[] decibels = new double[Bands * Slices];

    public Fingerprint(float[] samples)
    {
        double[] energies = new double[decibels.Length];
        for (int band = 0; band < Bands; band++)
        {
            Filter filter = new();
            filter.Tune(100 * Math.Pow(2, band / 3.0), 4.3);
            for (int i = 0; i < Math.Min(samples.Length, Slices * Slice); i++)
            {
                double heard = filter.Next(samples[i], FilterKind.Bandpass);
                energies[(band * Slices) + (i / Slice)] += heard * heard;
            }
        }

        const double range = 25;
        double loudest = energies.Max();
        for (int i = 0; i < energies.Length; i++) decibels[i] = Math.Max(0, range + (10 * Math.Log10((energies[i] / loudest) + 1e-9)));
    }

    /// <summary>1 for the same sound, whatever its loudness; 0 for two that share nothing.</summary>
    public double Likeness(Fingerprint other) => Product(this, other) / Math.Sqrt(Product(this, this) * Product(other, other));

    static double Product(Fingerprint one, Fingerprint other)
    {
        double sum = 0;
        for (int i = 0; i < one.decibels.Length; i++) sum += one.decibels[i] * other.decibels[i];
        return sum;
    }
}
