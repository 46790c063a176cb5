/*
 * Turns a running phase, the place within a period from 0 to 1, into samples of the layer's wave.
 * Next moves the phase on by the step that Tune set, so Tune has to come first. Start phase, grit,
 * string and noise draw from one generator, so the order of draws decides what is heard.
 */
using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Makes one wave, sample by sample.</summary>
sealed class Oscillator
{
    readonly Layer layer;
    readonly PluckedString? plucked;
    /// <summary>
    /// Not readonly, because drawing a value changes the struct; a readonly field would change only
    /// a copy and repeat itself.
    /// </summary>
    Noise noise;
    double phase;
    double step;
    double bellPhase;
    double bell;
    float held;

    public Oscillator(Layer layer, uint seed, double hertz)
    {
        this.layer = layer;
        noise = new Noise(seed);
        phase = layer.Copies > 1 ? (noise.Next() + 1) / 2 : 0;
        held = noise.Next();
        // The string's memory is cut to this period, so hertz has to be the lowest pitch that Tune
        // will set.
        if (layer.Wave == Wave.String) plucked = new PluckedString(AudioClip.Rate / hertz, ref noise);
    }

    /// <summary>Sets the pitch until the next call, and how strongly the second wave shakes the first.</summary>
    public void Tune(double hertz, double bellAmount)
    {
        // Below half a period a sample, one subtraction in Next is enough and the two ranges in
        // Smooth cannot overlap.
        step = Math.Min(hertz / AudioClip.Rate, 0.45);
        bell = bellAmount / (2 * Math.PI);
    }

    public double Next()
    {
        phase += step;
        if (phase >= 1)
        {
            phase -= 1;
            held = noise.Next();
        }

        double place = phase;
        if (bell != 0)
        {
            bellPhase = (bellPhase + (step * layer.BellRatio)) % 1;
            place += bell * Math.Sin(2 * Math.PI * bellPhase);
            place -= Math.Floor(place);
        }

        return layer.Wave switch
        {
            Wave.Sine => Math.Sin(2 * Math.PI * place),
            Wave.Triangle => 1 - (4 * Math.Abs(place - 0.5)),
            Wave.Saw => (2 * place) - 1 - Smooth(place),
            Wave.Square => (place < layer.Width ? 1 : -1) + Smooth(place) - Smooth((place + 1 - layer.Width) % 1),
            Wave.Grit => held,
            Wave.String => plucked!.Next(1 / step),
            _ => noise.Next(),
        };
    }

    /// <summary>What rounds the jump at the start of a period; sharp corners ring with false tones.</summary>
    double Smooth(double place)
    {
        if (place < step)
        {
            // With a step of 0.1, place 0.05 gives -0.25, which lifts the saw from -0.9 to -0.65.
            double after = place / step;
            return after + after - (after * after) - 1;
        }

        if (place > 1 - step)
        {
            double before = (place - 1) / step;
            return (before * before) + before + before + 1;
        }

        return 0;
    }
}
