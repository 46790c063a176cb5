namespace ContentBuilder.Audio;

/// <summary>A resonant filter whose cutoff can move without noise.</summary>
struct Filter
{
    double first;
    double second;
    double gain;
    double damping;
    double scale;

    public void Tune(double cutoff, double resonance)
    {
        gain = Math.Tan(Math.PI * Math.Clamp(cutoff, 10, 18000) / Engine.Audio.AudioClip.Rate);
        damping = 1 / resonance;
        scale = 1 / (1 + (gain * (gain + damping)));
    }

    public double Next(double input, FilterKind kind)
    {
        double high = (input - ((gain + damping) * first) - second) * scale;
        double band = (gain * high) + first;
        double low = (gain * band) + second;
        first = (gain * high) + band;
        second = (gain * band) + low;
        return kind switch { FilterKind.Lowpass => low, FilterKind.Highpass => high, _ => band * damping };
    }
}
