using Engine.Audio;

namespace ContentBuilder.Audio;

enum Wave { Sine, Triangle, Saw, Square, Noise, Grit, String }

enum FilterKind { Lowpass, Highpass, Bandpass }

/// <summary>One voice of a sound: a wave with its pitch, loudness and filters over time.</summary>
sealed class Layer
{
    public Wave Wave = Wave.Sine;
    public Curve Pitch = Curve.Of(Audio.Pitch.Hertz(Audio.Pitch.MiddleC));
    public Curve Volume = Curve.Of(1);
    public Envelope Envelope = new(0.002, 0.3, 0, 0);

    /// <summary>The seconds at which it sounds.</summary>
    public double[] Starts = [0];

    /// <summary>The part of a square wave that is up.</summary>
    public double Width = 0.5;

    public double VibratoRate;
    public double VibratoDepth;
    public double TremoloRate;
    public double TremoloDepth;

    /// <summary>How many times as fast the second wave is, which shakes the first: metal, glass, bells.</summary>
    public double BellRatio;
    public Curve BellAmount = Curve.Of(0);

    /// <summary>The number of copies that sound together, spread over <see cref="Detune"/>.</summary>
    public int Copies = 1;
    public double Detune;

    public double Drive;
    public readonly List<LayerFilter> Filters = [];
}

sealed class LayerFilter(FilterKind kind, Curve cutoff)
{
    public readonly FilterKind Kind = kind;
    public readonly Curve Cutoff = cutoff;
    public double Resonance = 0.7;

    /// <summary>How much of the strength of noise it lets through at a cutoff, from 0 to 1.</summary>
    public double Passes(double cutoff)
    {
        double part = Math.Clamp(2 * cutoff / AudioClip.Rate, 0.001, 0.9);
        return Kind switch { FilterKind.Lowpass => part, FilterKind.Highpass => 1 - part, _ => Math.Min(1, 1.6 * part / Resonance) };
    }
}
