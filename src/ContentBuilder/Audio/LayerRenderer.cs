using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Renders one layer of a sound.</summary>
static class LayerRenderer
{
    /// <summary>Samples between two looks at the curves.</summary>
    const int Stride = 16;

    /// <summary>Adds the layer, sounded once, to the samples.</summary>
    /// <param name="layer">What sounds.</param>
    /// <param name="into">The sound so far.</param>
    /// <param name="start">The second at which it starts.</param>
    /// <param name="note">The pitch and length with which it is played.</param>
    /// <param name="seed">Another seed, another noise.</param>
    public static void Render(Layer layer, Span<float> into, double start, PlayedNote note, uint seed)
    {
        into = into[Math.Min((int)(start * AudioClip.Rate), into.Length)..];
        int length = Math.Min((int)(layer.Envelope.Length(note.Held) * AudioClip.Rate), into.Length);

        var copies = new Oscillator[layer.Copies];
        var detunes = new double[layer.Copies];
        for (int i = 0; i < copies.Length; i++)
        {
            detunes[i] = copies.Length == 1 ? 1 : Math.Pow(2, layer.Detune * (((double)i / (copies.Length - 1)) - 0.5) / 1200);
            copies[i] = new Oscillator(layer, seed + (uint)i, layer.Pitch.At(0) * note.Glide.At(0) * detunes[i]);
        }

        var filters = new Filter[layer.Filters.Count];
        double share = 1 / Math.Sqrt(copies.Length);
        double drivenShare = layer.Drive > 0 ? 1 / Math.Tanh(layer.Drive) : 0;
        double loudness = 0;
        for (int from = 0; from < length; from += Stride)
        {
            double time = (double)from / AudioClip.Rate;
            double pitch = note.Glide.At(time);
            double vibrato = layer.VibratoDepth * Math.Min(1, time / 0.25) * Math.Sin(2 * Math.PI * layer.VibratoRate * time) / 12;
            double hertz = layer.Pitch.At(time) * pitch * Math.Pow(2, vibrato);
            double bell = layer.BellAmount.At(time);
            for (int i = 0; i < copies.Length; i++) copies[i].Tune(hertz * detunes[i], bell);

            double passes = 1;
            for (int i = 0; i < filters.Length; i++)
            {
                // A brighter note for a higher one, but only half as much: so do most instruments.
                double cutoff = layer.Filters[i].Cutoff.At(time) * Math.Sqrt(pitch);
                filters[i].Tune(cutoff, layer.Filters[i].Resonance);
                passes *= layer.Filters[i].Passes(cutoff);
            }

            double end = (double)(from + Stride) / AudioClip.Rate;
            double tremolo = 1 - (layer.TremoloDepth * (0.5 - (0.5 * Math.Cos(2 * Math.PI * layer.TremoloRate * end))));
            double next = layer.Envelope.At(end, note.Held) * layer.Volume.At(end) * tremolo;

            // Noise stays as strong as it was, however little of it the filters leave.
            if (layer.Wave == Wave.Noise) next /= Math.Sqrt(passes);
            double slope = (next - loudness) / Stride;
            for (int at = from; at < Math.Min(from + Stride, length); at++)
            {
                double sample = 0;
                foreach (Oscillator copy in copies) sample += copy.Next();
                sample *= share;
                if (layer.Drive > 0) sample = Math.Tanh(sample * layer.Drive) * drivenShare;
                for (int i = 0; i < filters.Length; i++) sample = filters[i].Next(sample, layer.Filters[i].Kind);
                loudness += slope;
                into[at] += (float)(sample * loudness);
            }

            loudness = next;
        }
    }
}

/// <summary>A note as it is played: for how many seconds it is held, and how much higher than written, over time.</summary>
readonly record struct PlayedNote(double Held, Curve Glide);
